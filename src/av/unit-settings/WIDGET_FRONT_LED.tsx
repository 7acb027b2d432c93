/*
 * Shows one switch for a unit's front LED and writes each change at once, without a form or a save
 * button. The record is asked for under id 0 and then under the id found in the answer, and the
 * second read feeds the switch. Writes go through the same `storedUnit` as the reads. While a
 * write is under way, the switch shows what was asked for.
 */
import List from "@mui/material/List";
import Switch, { type SwitchProps } from "@mui/material/Switch";
import { useQuery } from "@tanstack/react-query";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { apiClient } from "~/services/apiClient";
import { readKey } from "~/services/lateReports";
import { queryClient } from "~/services/queryClient";
import { uncachedRecord } from "~/services/storedRecord";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ListItem } from "~/ui/text/ListItem";
import { useCommand } from "~/ui/writes/useCommand";
import { castlineQueryOptions } from "../controller/systemQueries";
import type { CastlineUnitRecord } from "../units/castlineUnit";

const PATH = "/v1/castline/unit";
const TITLE = "Front LED Toggle";

const storedUnit = (deviceId: string, id = 0) =>
  uncachedRecord(
    readKey(PATH, { deviceId, id }),
    async () => (await apiClient.get<CastlineUnitRecord>(PATH, { params: { deviceId, id } })).data,
    {
      // This must be the key that `unitQuery` reads under, or the switch would not get the record
      // shown here.
      show: (unit) => queryClient.setQueryData([deviceId, id], unit),
    },
  );

const unitQuery = (deviceId: string, id = 0) => ({
  ...castlineQueryOptions,
  queryKey: [deviceId, id],
  queryFn: storedUnit(deviceId, id).read,
});

export default function FrontLed({ deviceId }: WidgetProps) {
  // The first answer names the unit's id, with which the record is then asked for.
  const first = useQuery(unitQuery(deviceId));
  // Until the first read answers, the id is undefined and falls back to 0, so both queries have
  // the same key and share one request. With an answer of id 7 the key becomes [deviceId, 7], and
  // `unit` is undefined again until that read is done.
  const { data: unit, ...read } = useQuery(unitQuery(deviceId, first.data?.id));
  const { run, isBusy, underWay } = useCommand<boolean>();
  if (!unit) return <WaitOrFailure read={read} text="The front LED could not be read." wait={<LedRow isAwaited />} />;

  const switchLed = (turnOn: boolean) => {
    const settings = { led_brightness: turnOn ? 1 : 0 };
    // The second function makes the new record from the stored one. It spreads the stored settings
    // first, so that only the brightness changes.
    const send = () =>
      storedUnit(deviceId, unit.id).write(
        () => apiClient.put(PATH, { deviceId: unit.deviceId, unitId: unit.id, settings }),
        (stored) => ({ ...stored, settings: { ...stored.settings, ...settings } }),
      );
    run({ asked: turnOn, send, success: "Settings updated", failure: "Unable to update config" });
  };

  // `??` lets a pending false, the wish to turn the LED off, win over the stored value. With
  // nothing pending, a brightness of 0.4 counts as on, and 0 or none as off.
  const isOn = underWay.at(-1) ?? (unit.settings?.led_brightness ?? 0) > 0;
  return <LedRow checked={isOn} disabled={isBusy} onChange={(_event, turnOn) => switchLed(turnOn)} />;
}

/** Unseen while the unit is read, it keeps its room: the page's form must not move away under a finger. */
function LedRow({ isAwaited, ...switchProps }: SwitchProps & { isAwaited?: boolean }) {
  return (
    <List disablePadding sx={{ mb: 3, visibility: isAwaited ? "hidden" : undefined }}>
      <ListItem title={TITLE} description={`Toggle LED ${switchProps.checked ? "off" : "on"}`}>
        <Switch {...switchProps} slotProps={{ input: { role: "switch", "aria-label": TITLE } }} />
      </ListItem>
    </List>
  );
}
