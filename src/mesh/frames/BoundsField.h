/*
 * Reads a Bounds from a record by way of a derived type that adds the field list.
 */
#pragma once

#include "engine/core/Fields.h"

// {Center: [0, 1, 0], Extents: [2, 1, 0]}
template <>
struct Engine::FieldKind<Engine::Bounds> : Engine::PlainFieldKind<Engine::Bounds> {
  struct Record : Bounds {
    static void Declare(ClassBuilder& c) {
      c.Field<Record, Vector3>("Center", &Record::Center);
      c.Field<Record, Vector3>("Extents", &Record::Extents);
    }
  };
  static void Read(const Json& json, Bounds& value, FieldReader& reader) {
    // Starts from the present value, so what the reading does not touch stays.
    Record record{value};
    FieldKind<Record>::Read(json, record, reader);
    value = record;
  }
};
