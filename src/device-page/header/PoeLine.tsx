/*
 * Puts a device's PoE supply into one sentence, followed by its needs and the service's notice
 * when notifyPoe is set.
 */
import Typography from "@mui/material/Typography";
import type { PoeNotice } from "~/services/devices/deviceDetails";

/**
 * With the name "PoE+" and the details "802.3at" and "30 W" this gives "PoE+ (802.3at, 30 W)".
 * Without a name the details stand alone, without details the name does, and with neither the
 * result is empty or undefined, which the callers drop.
 */
function describeSupply(name?: string, ...details: (string | undefined)[]) {
  const known = details.filter(Boolean).join(", ");
  return name && known ? `${name} (${known})` : name || known;
}

/** What the device's switch port supplies and, when that is too little, what the device needs. */
export function PoeLine({ poe }: { poe: PoeNotice }) {
  const supplied = describeSupply(poe.currentName, poe.currentType, poe.currentPower);
  const needed = describeSupply(poe.requiredName, poe.requiredType, poe.requiredPower);
  // Without notifyPoe the requirement is left out even when the record has one.
  const shortfall = poe.notifyPoe ? [needed && `Needs ${needed}.`, poe.notification] : [];
  const text = [supplied && `Powered by ${supplied}.`, ...shortfall].filter(Boolean).join(" ");
  if (!text) return null;

  return (
    <Typography variant="body2" color={poe.notifyPoe ? "textPrimary" : "textSecondary"}>
      {text}
    </Typography>
  );
}
