import { MAX_REPLY_BYTES } from "../transport/findReply";

/** Written in the order of their keys. */
export type RequestHeaders = Record<string, string | number>;

export type Reply = {
  code: number;
  /** The reason phrase. */
  statusLine: string;
  /** By lower-case name. */
  headers: Record<string, string | undefined>;
  body: string;
};

export class RTSPMessage {
  static readonly RTSP_1_0 = "RTSP/1.0";

  constructor(private readonly version: string) {}

  build(method: string, url: string, headers: RequestHeaders, body = "") {
    const lines = [`${method} ${url} ${this.version}`, ...Object.entries(headers).map(([name, value]) => `${name}: ${value}`)];
    if (body) lines.push(`Content-Length: ${new TextEncoder().encode(body).length}`);
    return [...lines, "", body].join("\r\n");
  }

  /** Reads the head of a reply. A line without a colon is passed over. */
  parse(head: string): Reply {
    const [firstLine, ...lines] = head.split("\r\n");
    const [, version, code, statusLine] = /(?<!\S)(RTSP\/\S+) +(\d{3}) +(.*)/.exec(firstLine) ?? [];
    if (version !== this.version) throw new RefusalError("The reply has no status line.");

    const headers: Reply["headers"] = {};
    for (const line of lines) {
      if (!line) break;
      const colon = line.indexOf(":");
      if (colon > 0) headers[line.slice(0, colon).toLowerCase()] = line.slice(colon + 1).trim();
    }
    return { code: Number(code), statusLine, headers, body: "" };
  }
}

export const MessageBuilder = new RTSPMessage(RTSPMessage.RTSP_1_0);

export function parseReply(text: string): Reply {
  if (text.length > MAX_REPLY_BYTES) throw new RefusalError("The reply is too long.");
  const [head, body = ""] = text.split("\r\n\r\n");
  const reply = MessageBuilder.parse(head);
  return Number(reply.headers["content-length"]) ? { ...reply, body } : reply;
}

/** What the camera has said ends the conversation. */
export class RefusalError extends Error {}

export class RTSPError extends RefusalError {
  readonly data: { msg: string; parsed: Reply };

  constructor(parsed: Reply) {
    super(`RTSP error: ${parsed.code} ${parsed.statusLine}`);
    this.data = { msg: this.message, parsed };
  }
}

export class AuthError extends RefusalError {
  constructor(readonly parsed: Reply) {
    super("The camera asks for a login.");
  }
}
