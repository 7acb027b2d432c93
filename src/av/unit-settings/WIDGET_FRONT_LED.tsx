import List from "@mui/material/List";
import Switch from "@mui/material/Switch";
import { useQuery } from "@tanstack/react-query";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { apiClient } from "~/services/apiClient";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { ListItem } from "~/ui/text/ListItem";
import { useCommand } from "~/ui/writes/useCommand";
import { castlineQueryOptions, patchAnswer } from "../controller/systemQueries";
import type { CastlineUnitRecord } from "../units/castlineUnit";

const PATH = "/v1/castline/unit";
const TITLE = "Front LED Toggle";

const unitQuery = (deviceId: string, id = 0) => ({
  ...castlineQueryOptions,
  queryKey: [deviceId, id],
  queryFn: async () => (await apiClient.get<CastlineUnitRecord>(PATH, { params: { deviceId, id } })).data,
});

export default function FrontLed({ deviceId }: WidgetProps) {
  // The first answer names the unit's id, with which the record is then asked for.
  const first = useQuery(unitQuery(deviceId));
  const query = unitQuery(deviceId, first.data?.id);
  const { data: unit, ...read } = useQuery(query);
  const { run, isBusy, underWay } = useCommand<boolean>();
  if (!unit) return <WaitOrFailure read={read} text="The front LED could not be read." wait={null} />;

  const switchLed = (turnOn: boolean) => {
    const body = { deviceId: unit.deviceId, unitId: unit.id, settings: { led_brightness: turnOn ? 1 : 0 } };
    async function send() {
      await apiClient.put(PATH, body);
      await patchAnswer<CastlineUnitRecord>(query.queryKey, (stored) => ({ ...stored, ...body }));
    }
    run({ asked: turnOn, send, success: "Settings updated", failure: "Unable to update config" });
  };

  const isOn = underWay.at(-1) ?? (unit.settings?.led_brightness ?? 0) > 0;
  return (
    <List disablePadding sx={{ mb: 3 }}>
      <ListItem title={TITLE} description={`Toggle LED ${isOn ? "off" : "on"}`}>
        <Switch
          checked={isOn}
          disabled={isBusy}
          slotProps={{ input: { role: "switch", "aria-label": TITLE } }}
          onChange={(_event, turnOn) => switchLed(turnOn)}
        />
      </ListItem>
    </List>
  );
}
