/** Of a text's UTF-8 bytes, since `btoa` alone refuses most characters beyond ASCII. */
export function toBase64(text: string) {
  return btoa(Array.from(new TextEncoder().encode(text), (byte) => String.fromCharCode(byte)).join(""));
}
