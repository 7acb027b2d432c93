/*
 * Creates or edits one message, depending on whether the route has a `messageId`. The page turns
 * that parameter into a number, an inner component reads messages, audio files and zones afresh
 * and converts them to form values, and the form is mounted only once those exist. Saving converts
 * the values back against the stored list of messages, and the screen is left only when the
 * command succeeds.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import { useForm, useWatch } from "react-hook-form";
import { useParams } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { FormActions } from "~/ui/form/FormActions";
import { FormField } from "~/ui/form/FormField";
import { FormV2 } from "~/ui/form/FormV2";
import { ignoreEnter } from "~/ui/form/ignoreEnter";
import { useLeaveScreen } from "~/ui/routing/useLeaveScreen";
import { useCommand } from "~/ui/writes/useCommand";
import { useFreshRead } from "~/ui/writes/useFreshRead";
import { AudioPage } from "../AudioPage";
import { SetupSlider } from "../setup/setupControls";
import { unitMarks } from "../unitMarks";
import { storedZones } from "../zones/zones.slice";
import { MessageFileList, pauseMarks } from "./MessageFileList";
import { type MessageValues, toMessage, toMessageValues } from "./message";
import { storedAudioFiles, storedMessages, useAudioFiles, useSaveAurixMessageMutation } from "./messages.slice";

/**
 * Names the parent page and is also the last part of the path that `leave` falls back to, so it
 * has to match the route of the list.
 */
const LIST_PAGE = "audio-files-and-messages";

export function MessageEditorPage() {
  const { messageId } = useParams();
  // Ids are compared with `===`, so "7" from the route has to become 7. Without a parameter the id
  // stays undefined, which means a new message throughout this code.
  const editedId = messageId === undefined ? undefined : Number(messageId);
  // The `key` mounts a new editor when the route moves to another message. The form takes its
  // default values at mount and would otherwise keep those of the previous one.
  return (
    <AudioPage
      page="message-editor"
      parent={LIST_PAGE}
      title={editedId === undefined ? "Create Message" : "Edit Message"}
      description="Upload and configure custom messages"
      useMaxWidth={1100}
    >
      <MessageEditor key={messageId} editedId={editedId} />
    </AudioPage>
  );
}

function MessageEditor({ editedId }: { editedId?: number }) {
  const { deviceId } = useDevice();
  const read = useFreshRead(async () => {
    // All three reads have to succeed, as one rejection fails the whole. The answer with the audio
    // files is skipped here, because the form takes them from `useAudioFiles`.
    const [, { messages }, { zones }] = await Promise.all([
      storedAudioFiles(deviceId).read(),
      storedMessages(deviceId).read(),
      storedZones(deviceId).read(),
    ]);
    // For a new message nothing matches the undefined id, so the values start from
    // `clearedMessage` with each zone enabled.
    return toMessageValues(
      messages.find(({ id }) => id === editedId),
      zones,
    );
  });
  // `useForm` uses `defaultValues` for its first state, so the form must not mount before they
  // have been read.
  if (!read.currentData) return <WaitOrFailure read={read} text="The messages, audio files or zones could not be read." />;
  return <MessageForm defaultValues={read.currentData} editedId={editedId} />;
}

function MessageForm({ defaultValues, editedId }: { defaultValues: MessageValues; editedId?: number }) {
  const { deviceId } = useDevice();
  // Taken from the live query, so a file that gets its id while the form is open becomes
  // selectable without a reload.
  const { audioFiles = [] } = useAudioFiles(deviceId).currentData ?? {};
  const { url } = useDeviceMatch();
  const { goBackOr } = useLeaveScreen();
  const [saveMessage] = useSaveAurixMessageMutation();
  const { run, isBusy } = useCommand();
  const form = useForm<MessageValues>({ mode: "onChange", defaultValues });
  // `playbacks` counts the plays after the first, while its slider shows the total: a stored 2
  // appears as 3, and choosing 1 stores 0.
  const [files, preDelay, postDelay, ducking, playbacks = 0] = useWatch({
    control: form.control,
    name: ["files", "preDelay", "postDelay", "ducking", "playbacks"],
  });
  // Gives each slider a handler for its own field. `setValue` does not mark a field as changed
  // unless `shouldDirty` is set.
  const store = (name: "preDelay" | "postDelay" | "ducking" | "playbacks") => (value: number) =>
    form.setValue(name, value, { shouldDirty: true });
  const leave = () => goBackOr(`${url}/${LIST_PAGE}`);

  async function save(values: MessageValues) {
    const isNew = editedId === undefined;
    // The message is built inside the callback, from the list handed to it, because a new id is
    // the highest one plus one: with ids 1, 2 and 4 it becomes 5. An edited message keeps its id.
    const isSaved = await run({
      // A colleague may have taken the next id since the page opened.
      send: () =>
        storedMessages(deviceId).change(({ messages }) =>
          saveMessage({ deviceId, ...toMessage(values, messages, audioFiles, editedId) }).unwrap(),
        ),
      success: isNew ? "Message created successfully" : "Message updated successfully",
      failure: isNew ? "Failed to create message" : "Failed to update message",
    });
    // After a failure the form stays open with what was entered, so the user can try again.
    if (isSaved) leave();
  }

  // The zone switches are bound by index, so `enabledZones` has to keep the order of the default
  // values for as long as the form is mounted.
  return (
    <FormV2 formContext={form} onSuccess={save}>
      <FormField name="name" label="Message Name" validation={{ required: "This field is required" }} sx={{ maxWidth: 400 }} />
      {/* Enter in a slider's box would save the message without the number that is being typed. */}
      <Stack onKeyDown={(event) => event.target instanceof HTMLInputElement && ignoreEnter(event)} sx={{ gap: 4, mt: 4 }}>
        <MessageFileList files={files} audioFiles={audioFiles} onChange={(next) => form.setValue("files", next, { shouldDirty: true })} />
        <Divider />
        <CollapseCard alwaysOpen title="Message Settings">
          <Stack sx={{ gap: 2 }}>
            <SetupSlider label="Pre-delay" marks={pauseMarks} value={preDelay} onChange={store("preDelay")} />
            <SetupSlider label="Post-delay" marks={pauseMarks} value={postDelay} onChange={store("postDelay")} />
            <SetupSlider label="Ducking" marks={unitMarks(-80, 0, " dB")} value={ducking} onChange={store("ducking")} />
            <SetupSlider
              label="Playbacks"
              marks={unitMarks(1, 10, "")}
              value={playbacks + 1}
              onChange={(plays) => store("playbacks")(plays - 1)}
            />
          </Stack>
        </CollapseCard>
        <CollapseCard alwaysOpen title="Enable Zones">
          <Stack>
            {defaultValues.enabledZones.map(({ zoneId, name }, index) => (
              <FormField key={zoneId} type="switch" name={`enabledZones.${index}.enabled`} label={name} />
            ))}
          </Stack>
        </CollapseCard>
      </Stack>
      <FormActions rightAligned isButtonEnabled isLoading={isBusy} onCancel={leave} />
    </FormV2>
  );
}
