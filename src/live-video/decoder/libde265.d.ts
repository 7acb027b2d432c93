// The package names an entry for browsers only, so the file is imported by its path, which has no types.
declare module "@yume-chan/libde265/libde265.mjs" {
  export { default } from "@yume-chan/libde265";
}
