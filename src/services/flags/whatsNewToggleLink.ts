import { getEnvironmentValue } from "../environment";

/** Absent where no short-link host is set. */
export function whatsNewToggleLink(): string | undefined {
  const host = getEnvironmentValue("SHORT_LINK_URL");
  return host ? `${host}/velmora-whats-new-toggle` : undefined;
}
