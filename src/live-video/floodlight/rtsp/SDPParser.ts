type Attributes = {
  control?: string;
  mode?: string;
  /** A start of -1 is "now", an end of 0 is none. */
  range?: [start: number, end: number, unit: string];
  /** By lower-case name. */
  fmtp?: Record<string, string | undefined>;
};

type RtpMap = { name: string; clock?: string; encparams?: string };

export type MediaBlock = Attributes & {
  type?: string;
  port?: string;
  proto?: string;
  fmt: number[];
  /** By payload type. */
  rtpmap: Record<number, RtpMap | undefined>;
};

type Origin = Record<"username" | "sessid" | "sessionversion" | "nettype" | "addresstype" | "unicastaddress", string>;

const MODES = ["a=recvonly", "a=sendrecv", "a=sendonly", "a=inactive"];

function fieldsOf(line: string, form: RegExp) {
  const match = form.exec(line);
  if (!match) throw new Error(`The description has a malformed line: ${line}`);
  return match.slice(1);
}

function readMediaLine(line: string): MediaBlock {
  const [, type, port, proto, formats = ""] = /^m=([^ ]+) ([^ ]+) ([^ ]+) (.*)/.exec(line) ?? [];
  return { type, port, proto, fmt: formats.split(" ").filter(Boolean).map(Number), rtpmap: {} };
}

function readFormatParameters(text: string) {
  const pairs = text.split(";").flatMap((parameter) => {
    const [name, ...value] = parameter.split("=");
    return value.length ? [[name.trim().toLowerCase(), value.join("=").trim()]] : [];
  });
  return Object.fromEntries(pairs);
}

/** One session description. `parse` throws at the first line that breaks a rule. */
export class SDPParser {
  version = -1;
  origin?: Origin;
  sessionName?: string;
  timing?: { start: string; stop: string };
  readonly sessionBlock: Attributes = {};
  readonly media = new Map<string, MediaBlock>();

  parse(text: string) {
    const seen = new Set<string>();
    let block: MediaBlock | undefined;
    for (const line of text.split("\n").map((raw) => raw.replace("\r", ""))) {
      const kind = line[0];
      if (kind === "m") {
        block = readMediaLine(line);
        if (block.type) this.media.set(block.type, block);
      } else if (kind === "a") {
        this.readAttribute(line, block);
      } else if (["v", "o", "s", "t"].includes(kind)) {
        if (seen.has(kind)) throw new Error(`The description has a second "${kind}" line.`);
        seen.add(kind);
        this.readSessionLine(line);
      }
    }
    return this;
  }

  getSessionBlock() {
    return this.sessionBlock;
  }

  getMediaBlock(type: string) {
    return this.media.get(type);
  }

  getMediaBlockList() {
    return [...this.media.keys()];
  }

  private readSessionLine(line: string) {
    if (line[0] === "v") {
      this.version = Number(fieldsOf(line, /^v=(0+)$/)[0]);
    } else if (line[0] === "o") {
      const form = /^o=([^ ]+) (-?\d+) (-?\d+) (IN) (IP4|IP6) ([^ ]+)$/;
      const [username, sessid, sessionversion, nettype, addresstype, unicastaddress] = fieldsOf(line, form);
      this.origin = { username, sessid, sessionversion, nettype, addresstype, unicastaddress };
    } else if (line[0] === "s") {
      [this.sessionName] = fieldsOf(line, /^s=([^;]+)$/);
    } else {
      const [start, stop] = fieldsOf(line, /^t=(\d+) (\d+)$/);
      this.timing = { start, stop };
    }
  }

  private readAttribute(line: string, media: MediaBlock | undefined) {
    const block = media ?? this.sessionBlock;
    const [name] = line.split(":");
    if (MODES.includes(name)) {
      block.mode = name.slice("a=".length);
    } else if (name === "a=control") {
      block.control = line.slice("a=control:".length);
    } else if (name === "a=range") {
      const [unit, start, end] = fieldsOf(line, /^a=range: *([a-zA-Z-]+)=([\d.]+|now) *- *([\d.]*)$/);
      block.range = [start === "now" ? -1 : Number(start), Number(end), unit];
    } else if (name === "a=fmtp") {
      block.fmtp = readFormatParameters(fieldsOf(line, /^a=fmtp:\d+ (.*)$/)[0]);
    } else if (name === "a=rtpmap") {
      if (!media) throw new Error("The description maps a payload type before any media line.");
      const match = /^a=rtpmap:(\d+) (.*)$/.exec(line);
      if (!match) return;
      const [encoding, clock, encparams] = match[2].split("/");
      media.rtpmap[Number(match[1])] = { name: encoding, clock, encparams };
    }
  }
}
