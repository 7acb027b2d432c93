export type ControllerCommand = {
  name: string;
  requiresParam: boolean;
  allowParam: boolean;
  paramLabel?: string;
  /** One of them must match the whole parameter. It ends up on a command line, so no command takes one without a pattern. */
  regex?: RegExp[];
  summary?: string;
  example?: string;
  documentationLink?: string;
};

// None lets a parameter begin with "-", which the command would read as an option.
const HOST_NAME = /[a-z\d][a-z\d.-]{0,252}/i;
const IPV6_ADDRESS = /[a-f\d:]{2,39}/i;
const INTERFACE_NAME = /[a-z][a-z\d.]{0,14}/i;
const PATH = /[\w./]+/;

const plain = { requiresParam: false, allowParam: false };
const ofHost = { requiresParam: true, allowParam: true, paramLabel: "Host name or IP address", regex: [HOST_NAME, IPV6_ADDRESS] };

const manual = (section: number, page: string) => `https://man7.org/linux/man-pages/man${section}/${page}.${section}.html`;

/** By the text that is sent as `command`. */
export const controllerCommands: Record<string, ControllerCommand> = {
  date: { ...plain, name: "date", summary: "Shows the controller's date, time and time zone.", documentationLink: manual(1, "date") },
  df: { ...plain, name: "df", summary: "Shows how much space is used and free on each disk.", documentationLink: manual(1, "df") },
  free: { ...plain, name: "free", summary: "Shows how much memory is used and free.", documentationLink: manual(1, "free") },
  ifconfig: {
    name: "ifconfig",
    requiresParam: false,
    allowParam: true,
    paramLabel: "Interface (optional)",
    regex: [INTERFACE_NAME],
    summary: "Shows the addresses and counters of one network interface, or of all.",
    example: "ifconfig eth0",
    documentationLink: manual(8, "ifconfig"),
  },
  ls: {
    name: "ls",
    requiresParam: true,
    allowParam: true,
    paramLabel: "Path",
    regex: [PATH],
    summary: "Lists the files of a folder.",
    example: "ls /var/log",
    documentationLink: manual(1, "ls"),
  },
  netstat: { ...plain, name: "netstat", summary: "Lists the open network connections.", documentationLink: manual(8, "netstat") },
  nslookup: { ...ofHost, name: "nslookup", summary: "Asks the controller's DNS server for a host.", example: "nslookup example.com" },
  ping: {
    ...ofHost,
    name: "ping",
    summary: "Tests whether the controller reaches a host.",
    example: "ping 192.168.1.1",
    documentationLink: manual(8, "ping"),
  },
  ps: { ...plain, name: "ps", summary: "Lists the running processes.", documentationLink: manual(1, "ps") },
  traceroute: {
    ...ofHost,
    name: "traceroute",
    summary: "Shows the routers between the controller and a host.",
    example: "traceroute example.com",
    documentationLink: manual(8, "traceroute"),
  },
  uptime: {
    ...plain,
    name: "uptime",
    summary: "Shows how long the controller has run, and its load.",
    documentationLink: manual(1, "uptime"),
  },
};

export function isValidParam({ requiresParam, regex }: ControllerCommand, param: string): boolean {
  const text = param.trim();
  if (!text) return !requiresParam;
  return regex?.some(({ source, flags }) => new RegExp(`^(?:${source})$`, flags).test(text)) ?? true;
}
