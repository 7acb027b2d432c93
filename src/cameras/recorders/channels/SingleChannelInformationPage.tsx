/*
 * Shows one channel of a recorder, picked by the number in the address, and lets its name be
 * changed. `ChannelByNumber` waits for the channel list and mounts `ChannelForm` only with a
 * channel in hand, so the form's state can start from its name. Saving goes over the whole list
 * but renames that one channel. For a claimed camera, a link to its own dashboard is added once
 * its customer and location are known.
 */
import { useState } from "react";
import { useParams } from "react-router";
import { useDeviceFacts } from "~/device-page/record/useDeviceFacts";
import { deviceAddress } from "~/services/session/addresses";
import { type RecorderChannelInfo, storedRecorderChannels } from "~/services/slices/recorderChannels.slice";
import { PageLoadingIndicator } from "~/ui/feedback/PageLoadingIndicator";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { Card } from "~/ui/older/Card";
import { Input } from "~/ui/older/fields/Input";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { Type } from "~/ui/older/Type";
import { Placeholder } from "~/ui/page/Placeholder";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { ChannelNamesFrame, isValidChannelName, MAX_CHANNEL_NAME_LENGTH, useSaveChannels } from "./ChannelNamesFrame";

export function SingleChannelInformationPage() {
  const { deviceId = "", cameraNumber = "" } = useParams();
  // The key mounts everything below anew when the number in the address changes. Without it, the
  // name typed for one channel would stay in the field of the next.
  return <ChannelByNumber key={cameraNumber} deviceId={deviceId} cameraNumber={cameraNumber} />;
}

function ChannelByNumber({ deviceId, cameraNumber }: { deviceId: string; cameraNumber: string }) {
  const read = useFreshRead(storedRecorderChannels(deviceId).read);
  if (!read.currentData) return <WaitOrFailure read={read} text="The channel could not be read." wait={<PageLoadingIndicator />} />;
  // Compared as text, so "3" finds channel 3, while "03" or "abc" finds none and ends in the
  // placeholder.
  const channel = read.currentData.channels.find(({ number }) => String(number) === cameraNumber);
  return channel ? <ChannelForm channel={channel} /> : <Placeholder title="Channel not found" />;
}

function ChannelForm({ channel }: { channel: RecorderChannelInfo }) {
  // Read only on mount, so a later read of the channel does not overwrite what is being typed.
  const [newName, setNewName] = useState(channel.name ?? "");
  const { save } = useSaveChannels();

  // Here `name` is the one in the list being saved, and `channel.name` the one this form was
  // given. With "Gate" given and "Main gate" stored since, an untouched field sends "Main gate"
  // and a typed "Mill" sends "Mill". Other channels keep their listed name, and fields beyond
  // these five, such as the addresses, are not sent.
  const saveName = () =>
    save(({ number, name, enableRecordingSchedule, enableEmailNotifications, enablePrivacyMask }) => ({
      number,
      name: number === channel.number && newName !== channel.name ? newName : name,
      enableRecordingSchedule,
      enableEmailNotifications,
      enablePrivacyMask,
    }));

  const connection = { "Channel Resolution": channel.resolution, "MAC Address": channel.macAddress, "IP Address": channel.ipAddress };
  // The status is listed in every case, the other three only when the channel is connected and has
  // a value for them. An offline channel thus shows no IP address, even if one is known.
  const facts = [["Channel Status", channel.desc], ...Object.entries(connection).filter(([, value]) => channel.isConnected && value)];

  return (
    <ChannelNamesFrame
      title={`${channel.name ?? ""} Information`}
      description="Configure the name, and view more information about this channel."
      canSave={isValidChannelName(newName)}
      onSave={saveName}
    >
      {channel.isClaimed && channel.deviceId && <CameraDashboardLink deviceId={channel.deviceId} />}
      <Card noBorder>
        <Input label="Channel Name" name="name" required maxLength={MAX_CHANNEL_NAME_LENGTH} value={newName} onChange={setNewName} />
      </Card>
      <Card>
        <Type tag="h2" variant="h3" sx={{ mb: 2 }}>
          Channel Information
        </Type>
        {facts.map(([label, value = ""]) => (
          <Type key={label} tag="div">{`• ${label}: ${value}`}</Type>
        ))}
      </Card>
    </ChannelNamesFrame>
  );
}

/**
 * Being a separate component lets the facts be read only for a claimed camera, since a hook cannot
 * be called under a condition.
 */
function CameraDashboardLink({ deviceId }: { deviceId: string }) {
  const { customerId, locationId } = useDeviceFacts(deviceId).data ?? {};
  if (!customerId || !locationId) return null;
  return (
    <div>
      <LegacyButton variant="outlined" linkTo={deviceAddress({ customerId, locationId, deviceId }, "details")}>
        View Camera Dashboard
      </LegacyButton>
    </div>
  );
}
