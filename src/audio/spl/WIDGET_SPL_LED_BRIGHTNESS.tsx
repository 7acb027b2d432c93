import List from "@mui/material/List";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { isUnreachable } from "~/services/devices/ConnectionState";
import { isFailedRead } from "~/services/failure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { TextField } from "~/ui/form/TextField";
import { ListItem } from "~/ui/text/ListItem";
import { useCommand } from "~/ui/writes/useCommand";
import { ledBrightnessOptions } from "./spl";
import { storedSplSettings, useGetAurixSplV1Query, usePostAurixSplV1Mutation } from "./spl.slice";

export default function SplLedBrightnessWidget({ deviceId, deviceDetails }: WidgetProps) {
  const read = useGetAurixSplV1Query({ deviceId }, devicePolling);
  const [postSettings] = usePostAurixSplV1Mutation();
  const { run, underWay } = useCommand<number>();
  const settings = read.currentData;
  const storedLevel = ledBrightnessOptions.find(({ value }) => value === settings?.ledBrightness)?.value ?? 0;

  function save(ledBrightness: number) {
    const stored = storedSplSettings(deviceId);
    run({
      asked: ledBrightness,
      send: () => stored.write(() => postSettings({ ledBrightness, deviceId }).unwrap()),
      success: "Successfully updated",
      failure: "Unable to update. Please try again",
      thenRead: stored,
    });
  }

  const isOffline = isUnreachable(deviceDetails.connectionState);
  if (isFailedRead(read) && !isOffline) return <WaitOrFailure read={read} text="The LED brightness could not be read." />;
  return (
    <List disablePadding>
      <ListItem title="LED Brightness" description="Change the brightness level of the LED lights on the device">
        <TextField
          select
          label="Brightness"
          options={ledBrightnessOptions}
          value={settings ? (underWay.at(-1) ?? storedLevel) : ""}
          disabled={!settings || isOffline}
          onChange={(event) => save(Number(event.target.value))}
          sx={{ flexShrink: 0, width: 140 }}
        />
      </ListItem>
    </List>
  );
}
