import { waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { terminalRelayAddress } from "~/services/connection";
import { terminalSize } from "~/ui/terminal/terminalScreen";
import { service } from "~test/service";
import { openRelaySession } from "./relaySession";

function openTelnet() {
  service.signIn();
  const listeners: ((key: string) => void)[] = [];
  const seen = {
    text: "",
    line: "",
    type(keys: string) {
      for (const key of keys) for (const listener of listeners) listener(key);
    },
  };
  const address = terminalRelayAddress("/v1/relay/telnet", [service.world.devices.get("hub-1")?.macAddress ?? "", "10.0.0.5", 23, "plain"]);
  const listen = (listener: (key: string) => void) => listeners.push(listener);
  const screen = {
    write(output: unknown) {
      seen.text += output;
    },
    onKey: listen,
    onInput: listen,
  };
  openRelaySession(address, screen, (line) => Object.assign(seen, { line }));
  return seen;
}

it("echoes what is typed, but not a password, and tells of a dropped line", async () => {
  const seen = openTelnet();
  await waitFor(() => expect(seen.text).toMatch(/^Hub TELNET.*login: $/s));
  seen.type("ls\x7f\x7f\x7froot\r");
  await waitFor(() => expect(seen.text).toContain("ls\b \b\b \broot\r\nPassword: "));
  seen.type("secret\r");
  await waitFor(() => expect(seen.text).toContain("Password: \r\n$ "));
  service.sockets()[0].drop();
  await waitFor(() => expect(seen.line).toBe("dropped"));
});

it.each([
  [700, 400, { columns: 73, rows: 24 }],
  [1200, 600, { columns: 80, rows: 33 }],
  [0, 400, undefined],
])("fits a box of %i by %i", (width, height, size) => expect(terminalSize({ width, height }, { width: 9, height: 17 })).toEqual(size));
