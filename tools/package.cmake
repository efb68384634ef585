# The game as a Debian package: cmake --build build/player --target package
set(CPACK_GENERATOR DEB)
set(CPACK_PACKAGE_NAME studio-ottilie)
set(CPACK_PACKAGE_CONTACT "Studio Ottilie <ottilie@localhost>")
set(CPACK_PACKAGE_DESCRIPTION_SUMMARY "puzzle game about a small fashion studio")
set(CPACK_PACKAGE_DESCRIPTION "Put two equal things together and get a better one, for clients, gowns and a sketchbook.")
set(CPACK_PACKAGE_FILE_NAME studio-ottilie)
set(CPACK_SET_DESTDIR ON) # the menu's entry names the final place
set(CPACK_INSTALL_PREFIX /usr)
set(CPACK_STRIP_FILES ON)
set(CPACK_DEBIAN_PACKAGE_SECTION games)
set(CPACK_DEBIAN_PACKAGE_SHLIBDEPS ON)
set(CPACK_DEBIAN_PACKAGE_DEPENDS "libgles2, libegl1, libgl1, libgl1-mesa-dri") # libraries that the game only loads when it starts
# The package's version ends with the time at which it was made: apt only takes a package with a higher version.
file(WRITE ${CMAKE_BINARY_DIR}/package-time.cmake "string(TIMESTAMP CPACK_DEBIAN_PACKAGE_RELEASE %Y%m%d%H%M%S UTC)\n")
set(CPACK_PROJECT_CONFIG_FILE ${CMAKE_BINARY_DIR}/package-time.cmake)
include(CPack)
