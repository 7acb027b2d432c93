/*
 * Edits the names of all channels of a recorder in one form. The channels come from a fresh read,
 * while typed names are kept apart in `newNames` under their channel number, and a row shows the
 * typed name where there is one. Saving passes an edit function to `useSaveChannels`, which lays
 * those names over the list it is about to send. Until the list is there, a wait or failure notice
 * stands in place of the rows and Save stays off.
 */
import Box from "@mui/material/Box";
import { useState } from "react";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { storedRecorderChannels } from "~/services/slices/recorderChannels.slice";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { Type } from "~/ui/older/Type";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { ChannelNamesFrame, isValidChannelName, MAX_CHANNEL_NAME_LENGTH, useSaveChannels } from "./ChannelNamesFrame";

export function ChannelInformationPage() {
  const { deviceId } = useDeviceMatch().params;
  const read = useFreshRead(storedRecorderChannels(deviceId).read);
  const { save } = useSaveChannels("Your channels have been saved successfully.");
  // Only the names that differ from the read ones: a save leaves the others as the recorder has them by then.
  const [newNames, setNewNames] = useState<Record<number, string | undefined>>({});
  // Undefined until the read has data, and then `canSave` is false too, as `Boolean(undefined)`
  // is. An empty list passes `every` and can be saved.
  const channels = read.currentData?.channels;

  // `??` matters for a field that was emptied: with "Gate" read and "" typed, the name is "" and
  // fails the check, where `||` would fall back to "Gate" and let it pass. Typing "Gate" again
  // stores undefined, which takes the channel out of the edit.
  return (
    <ChannelNamesFrame
      title="Channel Information"
      description="Set the channel name and view the status of each channel"
      canSave={Boolean(channels?.every(({ number, name = "" }) => isValidChannelName(newNames[number] ?? name)))}
      onSave={() => save((channel) => ({ ...channel, name: newNames[channel.number] ?? channel.name }))}
    >
      {channels ? (
        <Card noBorder>
          <Type tag="h2" variant="h2">
            Channels
          </Type>
          {channels.map(({ number, name, desc }) => (
            <ChannelRow
              key={number}
              number={number}
              name={newNames[number] ?? name}
              desc={desc}
              onChange={(typed) => setNewNames((names) => ({ ...names, [number]: typed === name ? undefined : typed }))}
            />
          ))}
        </Card>
      ) : (
        <WaitOrFailure read={read} text="The recorder's channels could not be read." />
      )}
    </ChannelNamesFrame>
  );
}

/**
 * `minmax(0, …)` lets the name and status columns shrink below the width of their content.
 */
const rowStyle = { display: "grid", gridTemplateColumns: "2rem minmax(0, 2fr) minmax(0, 1fr)", alignItems: "center", gap: 3, py: 2 };

/**
 * Keeps no state of its own; the group label tells apart rows whose fields all have the same
 * label.
 */
function ChannelRow({ number, name, desc, onChange }: { number: number; name: string; desc?: string; onChange(name: string): void }) {
  return (
    <Box role="group" aria-label={`Channel ${number}`} sx={rowStyle}>
      <Type tag="h3" variant="h3">
        {number}
      </Type>
      <Input
        label="Channel Name"
        name={`channel_${number}`}
        placeholder="Change Channel Name"
        required
        showValidation
        maxLength={MAX_CHANNEL_NAME_LENGTH}
        value={name}
        onChange={onChange}
      />
      <div>
        <Type tag="h4" variant="label">
          Status
        </Type>
        <Type tag="div">{desc}</Type>
      </div>
    </Box>
  );
}
