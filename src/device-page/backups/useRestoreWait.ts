import { useEffect, useEffectEvent, useState } from "react";
import { powerUnitStatusApi } from "~/services/slices/powerUnitStatus.slice";
import { restOfWait } from "~/services/storage/restOfWait";
import { useLocalStorage } from "~/services/storage/useStorage";
import { storedRecord } from "~/services/storedRecord";

const LONGEST_MS = 90_000;
const GRACE_MS = 500;
const RETRY_MS = 15_000;

/** The time that a device takes to apply a backup. Its end is stored, so that a reload goes on waiting. */
export function useRestoreWait(deviceId: string, isPowerUnit: boolean) {
  const key = `useConfigureBackupRestore-waitEndTime-${deviceId}`;
  const [storedEnd, setEndTime] = useLocalStorage(key, 0);
  const [openedAt] = useState(Date.now);
  const endTime = storedEnd > openedAt ? storedEnd : 0;

  /** A power unit is back only once it answers. */
  const isBack = useEffectEvent(async () => {
    if (!isPowerUnit) return true;
    const status = storedRecord(powerUnitStatusApi.endpoints.getVoltaroStatusV1, { deviceId });
    return status.read().then(Boolean, () => false);
  });

  useEffect(() => {
    if (!endTime) {
      if (storedEnd) setEndTime(0);
      return;
    }
    let isShown = true;
    const check = async () => {
      const hasEnded = await isBack();
      if (!isShown) return;
      if (hasEnded) setEndTime(0);
      else timer = setTimeout(check, RETRY_MS);
    };
    // Only the end is known. The earliest start that it can have had serves as well.
    let timer = setTimeout(check, restOfWait(endTime - LONGEST_MS, LONGEST_MS) + GRACE_MS);
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [storedEnd, endTime, setEndTime]);

  return {
    isWaiting: endTime > 0,
    startWait: () => setEndTime(Date.now() + (isPowerUnit ? 30_000 : LONGEST_MS)),
  };
}
