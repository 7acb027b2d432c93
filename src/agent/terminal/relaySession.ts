import type { TerminalScreen } from "~/ui/terminal/terminalScreen";

export type LineState = "open" | "refused" | "dropped";

const BACKSPACE = ["\x7f", "\b"];
const SECRET_PROMPT = /pass(word|phrase).*[:?>]/i;
const PROMPT_LENGTH = 256;

function banner(address: string) {
  const word = address.includes("telnet") ? "telnet" : "ssh";
  return [
    `Hub ${word.toUpperCase()}\r\n\r\n`,
    `This window communicates directly with a ${word} client.`,
    `If you experience no response from the ${word} client`,
    `ensure the ${word} parameters are correct and try again.\r\n\r\n`,
    "Click end session when finished to close the connection.\r\n\r\n\r\n",
  ].join("\r\n");
}

/** The relay does not echo. What answers a question for a password stays off the screen. */
function localEcho(screen: TerminalScreen) {
  let typed = "";
  let lastLine = "";

  screen.onKey((key) => {
    if (key === "\r") {
      typed = "";
      lastLine = "";
      screen.write("\r\n");
    } else if (SECRET_PROMPT.test(lastLine)) {
      typed = "";
    } else if (!BACKSPACE.includes(key)) {
      typed += key;
      screen.write(key);
    } else if (typed) {
      typed = typed.slice(0, -1);
      screen.write("\b \b");
    }
  });

  return function noteOutput(output: string | Uint8Array) {
    const end = output.slice(-PROMPT_LENGTH);
    const text = lastLine + (typeof end === "string" ? end : new TextDecoder().decode(end));
    lastLine = text.slice(text.lastIndexOf("\n") + 1).slice(-PROMPT_LENGTH);
  };
}

function openSocket(address: string) {
  try {
    return new WebSocket(address, "skybolt-protocol");
  } catch {
    // The browser's error quotes the address, with its token and password.
    return undefined;
  }
}

/** Joins a terminal to the relay; answers the way to close the line. */
export function openRelaySession(address: string, screen: TerminalScreen, onLineChange: (state: LineState) => void) {
  const socket = openSocket(address);
  if (!socket) {
    onLineChange("refused");
    return () => {};
  }
  const noteOutput = localEcho(screen);
  let hasOpened = false;

  socket.binaryType = "arraybuffer";
  socket.onopen = () => {
    hasOpened = true;
    screen.write(banner(address));
    onLineChange("open");
  };
  socket.onmessage = ({ data }) => {
    const output = typeof data === "string" ? data : new Uint8Array(data);
    noteOutput(output);
    screen.write(output);
  };
  socket.onclose = () => onLineChange(hasOpened ? "dropped" : "refused");
  screen.onInput((input) => {
    if (socket.readyState === WebSocket.OPEN) socket.send(input);
  });

  return () => {
    socket.onopen = null;
    socket.onmessage = null;
    socket.onclose = null;
    socket.close();
  };
}
