import type { Settling } from "./settle";
import { restOfWait } from "./storage/restOfWait";

/** `change` stands in for `before` and `after` until the first answer tells what the write has replaced. */
export type Write = Settling & {
  id: string;
  /** Of its read. */
  key: string;
  before?: unknown;
  after?: unknown;
  change?: (answer: unknown) => unknown;
  /** How long the device may go on reporting the old state. */
  seconds: number;
  acceptedAt?: number;
  /** Stands in the browser's storage, for this tab once it is loaded anew, and for the others. */
  isKept?: boolean;
};

// An entry for each, so that two tabs never overwrite each other's.
export const PREFIX = "lateReport ";

export const isOver = ({ acceptedAt, seconds }: Write) => acceptedAt !== undefined && !restOfWait(acceptedAt, seconds * 1000);

export function dropWrite(write: Write) {
  if (write.isKept) localStorage.removeItem(PREFIX + write.id);
  write.isKept = false;
}

export function keptIds(): string[] {
  try {
    return Object.keys(localStorage).flatMap((name) => (name.startsWith(PREFIX) ? name.slice(PREFIX.length) : []));
  } catch {
    return [];
  }
}

/** Hears of what other tabs keep and end. A page that Back brings out of the browser's memory has missed their events. */
export function onKeptElsewhere(listener: () => void) {
  window.addEventListener("pageshow", listener);
  window.addEventListener("storage", ({ key }) => {
    if (key === null || key.startsWith(PREFIX)) listener();
  });
}
