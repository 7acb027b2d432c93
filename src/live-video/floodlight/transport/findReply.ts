export const REPLY_MARK = "RTSP/1.0 ";
const HEAD_END = "\r\n\r\n";
/** No reply is longer; it bounds what a faulty camera can make the page wait for. */
export const MAX_REPLY_BYTES = 65_536;

// One character for each byte, so that places in the text are places among the bytes.
const decoder = new TextDecoder("latin1");

/** The last bytes may be the beginning of a mark. */
function findCutMark(text: string) {
  for (let length = REPLY_MARK.length - 1; length > 0; length--) {
    if (text.endsWith(REPLY_MARK.slice(0, length))) return { start: text.length - length };
  }
  return undefined;
}

/** Where the first reply among the bytes begins and ends. Without an `end`, the rest of it is still on its way. */
export function findReply(bytes: Uint8Array): { start: number; end?: number } | undefined {
  const text = decoder.decode(bytes);
  const start = text.indexOf(REPLY_MARK);
  if (start < 0) return findCutMark(text);
  if (text.length - start > MAX_REPLY_BYTES) return { start, end: text.length };

  const headEnd = text.indexOf(HEAD_END, start);
  if (headEnd < 0) return { start };
  const [, bodyLength = 0] = /\ncontent-length *: *(\d+)/i.exec(text.slice(start, headEnd)) ?? [];
  const end = headEnd + HEAD_END.length + Number(bodyLength);
  if (end > text.length) return { start };
  // Some cameras name too short a length.
  const isNextHere = text[end] === "$" || text.startsWith(REPLY_MARK, end);
  return { start, end: isNextHere ? end : text.length };
}
