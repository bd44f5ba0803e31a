# Read by CTest when it starts: makes each test suite of `program` a test of its own, run in `folder`.
if(NOT EXISTS ${program})
  cmake_path(GET program FILENAME name)
  add_test("${name} is not built" /bin/false)
  return()
endif()

execute_process(COMMAND ${program} --gtest_list_tests WORKING_DIRECTORY ${folder}
                OUTPUT_VARIABLE listing ERROR_VARIABLE problem RESULT_VARIABLE status)
if(NOT status EQUAL 0)
  message(FATAL_ERROR "${program} could not list its tests (${status}):\n${problem}")
endif()

# Suites run side by side: each has its own place for stored data, empty at first. The app speaks English,
# whatever the machine does.
file(REMOVE_RECURSE ${program}.data)

# A suite stands at the start of a line and ends in a dot; its cases are indented.
string(REGEX MATCHALL "(^|\n)[^ \n]+\\.(\n|  #)" suites "${listing}")
foreach(suite ${suites})
  string(REGEX REPLACE "[\n #]|\\.[\n #]*$" "" suite "${suite}")
  add_test(${suite} ${program} --gtest_filter=${suite}.* --gtest_brief=1)
  set_tests_properties(${suite} PROPERTIES WORKING_DIRECTORY ${folder} TIMEOUT 300
                       ENVIRONMENT "XDG_DATA_HOME=${program}.data/${suite};ZIMBLE_LANGUAGE=en;no_proxy=127.0.0.1")
endforeach()
