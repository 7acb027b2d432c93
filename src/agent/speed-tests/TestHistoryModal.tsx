/*
 * Fits TestHistoryWindow to the agent's tests. An empty or absent location falls back to the one
 * from useLocationIds, a nameless device to "Not Selected", and the series menu offers download
 * and upload for a speed test, else lan and wan.
 */
import { TestHistoryWindow } from "~/locations/test-history/TestHistoryWindow";
import type { TestType } from "~/locations/test-history/testHistory";
import { useLocationIds } from "~/locations/useLocationIds";

type Props = {
  type: TestType;
  deviceInfo?: { deviceId?: string; deviceName?: string; locationId?: string };
  isOpen: boolean;
  handleClose: () => void;
};

export function TestHistoryModal({ deviceInfo = {}, ...modal }: Props) {
  const { locationId } = useLocationIds();
  return (
    <TestHistoryWindow
      {...modal}
      locationId={deviceInfo.locationId || locationId}
      deviceName={deviceInfo.deviceName || "Not Selected"}
      seriesMenu={{
        id: "dataFilter",
        bothId: "test__both",
        optionPrefix: "test__",
        kinds: modal.type === "speedtest" ? ["download", "upload"] : ["lan", "wan"],
      }}
    />
  );
}
