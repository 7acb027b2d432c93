import "@xterm/xterm/css/xterm.css";
import { Terminal } from "@xterm/xterm";
import { type TerminalScreen, terminalSize, WAY_OUT } from "./terminalScreen";

// The emulator lets the page draw between two writes, never within one.
const WRITE_LENGTH = 32_768;

export function openTerminal(box: HTMLElement, options: { convertEol: boolean }) {
  const terminal = new Terminal({ ...options, fontSize: 14, screenReaderMode: true });
  terminal.open(box);
  terminal.focus();

  terminal.textarea?.setAttribute("aria-description", WAY_OUT);

  let isHeard = true;
  let isKeyDown = false;
  terminal.attachCustomKeyEventHandler((event) => {
    const { key, shiftKey, type } = event;
    isKeyDown = type !== "keyup";
    // For screen readers the emulator lets every key through: these would reload or scroll the page.
    if (isHeard && /^(F\d|Page)/.test(key)) event.preventDefault();
    return isHeard && !(key === "Tab" && shiftKey);
  });
  // Nor does it then take text that comes without a key, such as a keyboard's suggestion or what was dictated.
  terminal.textarea?.addEventListener("input", (event) => {
    const { data, inputType } = event as InputEvent;
    if (data && inputType === "insertText" && !isKeyDown) terminal.input(data);
  });
  function stopHearing() {
    isHeard = false;
    terminal.options.disableStdin = true;
  }

  const screen: TerminalScreen = {
    write(output) {
      for (let start = 0; start < output.length; start += WRITE_LENGTH) terminal.write(output.slice(start, start + WRITE_LENGTH));
    },
    onKey: (listener) => terminal.onKey(({ key }) => listener(key)),
    onInput(listener) {
      terminal.onData((text) => listener(text));
      terminal.onBinary((text) => listener(Uint8Array.from(text, (character) => character.charCodeAt(0) & 0xff)));
    },
  };

  function fitToBox() {
    const cells = box.querySelector(".xterm-screen")?.getBoundingClientRect();
    const size =
      cells && terminalSize(box.getBoundingClientRect(), { width: cells.width / terminal.cols, height: cells.height / terminal.rows });
    if (size) terminal.resize(size.columns, size.rows);
  }

  return { screen, fitToBox, stopHearing, dispose: () => terminal.dispose() };
}
