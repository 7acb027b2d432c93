import { useState } from "react";
import { terminalRelayAddress } from "~/services/connection";
import { actionPath, type WidgetDescriptor } from "~/services/devices/WidgetDescriptor";
import { getEnvironmentValue } from "~/services/environment";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";

export type TerminalSessionForm = Record<"protocol" | "host" | "port" | "username" | "password", string>;

/** The address holds the token and the password: it lives in this state and nowhere else. */
type Session = { key: number; address: string };

export function findTerminalNode(nodes: WidgetDescriptor[] = []): WidgetDescriptor | undefined {
  return nodes.map((node) => (node.type === "TERMINAL_EMULATOR_WIDGET" ? node : findTerminalNode(node.widgets))).find(Boolean);
}

export function useTerminalSession(node: WidgetDescriptor | undefined, macAddress = "") {
  const [session, setSession] = useState<Session>();
  const { enqueueErrorSnackbar } = useSnackbar();

  function start({ protocol, host, port, username, password }: TerminalSessionForm) {
    const path = node && actionPath(node, protocol);
    if (!path) return;
    if (!getEnvironmentValue("LIVE_FEED_BASE_URL")) {
      enqueueErrorSnackbar("The relay is not configured.");
      return;
    }
    const login = protocol === "ssh" ? [username, password] : [];
    const address = terminalRelayAddress(path, [macAddress, host, port, "plain", ...login]);
    setSession((last) => ({ key: (last?.key ?? 0) + 1, address }));
  }

  return { session, start, end: () => setSession(undefined) };
}
