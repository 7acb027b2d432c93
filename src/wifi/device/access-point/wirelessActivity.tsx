import Alert from "@mui/material/Alert";
import { useEffect, useState, useSyncExternalStore } from "react";
import { restOfWait } from "~/services/storage/restOfWait";
import { WAP_APPLY_MS } from "./wap.constants";

const SAVED_EVENT = "wirelessActivity";

const storageKey = (deviceId: string) => `${deviceId}-lastWirelessActivity`;

/** Notes, for this tab, when the device's networks were last saved. The entry is plain text, not JSON. */
export function recordWirelessActivity(deviceId: string) {
  try {
    sessionStorage.setItem(storageKey(deviceId), new Date().toISOString());
    window.dispatchEvent(new Event(SAVED_EVENT));
  } catch {
    // A store that is full or switched off must not turn a success into a failure.
  }
}

function lastWirelessActivity(deviceId: string) {
  try {
    return sessionStorage.getItem(storageKey(deviceId));
  } catch {
    return null;
  }
}

function followSaves(onSave: () => void) {
  window.addEventListener(SAVED_EVENT, onSave);
  return () => window.removeEventListener(SAVED_EVENT, onSave);
}

/** Until its list shows a save, the save would look lost and be made a second time. */
export function ApplyingNotice({ deviceId }: { deviceId: string }) {
  const savedAt = useSyncExternalStore(followSaves, () => lastWirelessActivity(deviceId));
  const [isApplying, setIsApplying] = useState(false);

  useEffect(() => {
    const remainingMs = restOfWait(Date.parse(savedAt ?? ""), WAP_APPLY_MS);
    if (remainingMs === 0) return;
    setIsApplying(true);
    const timer = setTimeout(() => setIsApplying(false), remainingMs);
    return () => clearTimeout(timer);
  }, [savedAt]);

  if (!isApplying) return null;
  return (
    <Alert severity="info" sx={{ mt: 2 }}>
      The access point is applying the saved settings. They can take a minute to appear here.
    </Alert>
  );
}
