/*
 * Lets the user choose what the device's trigger input does. The page reads the remote record
 * together with the scenes, messages and sources, and shows the form once all four have answered.
 * The form keeps no draft: each control passes `write` a function that yields the changed fields,
 * and `useWholeRecord` lays the pending changes over the last read record and applies them again
 * to a fresh one when it sends.
 */
import AddIcon from "@mui/icons-material/Add";
import CircleIcon from "@mui/icons-material/Circle";
import Button from "@mui/material/Button";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import Switch from "@mui/material/Switch";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import { useDevice } from "~/device-page/DeviceContext";
import { devicePolling } from "~/device-page/record/deviceQueryOptions";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { AudioPage } from "../AudioPage";
import { withoutCleared } from "../messages/message";
import { useFetchAurixMessagesQuery } from "../messages/messages.slice";
import { SettingSelect, SettingSwitch } from "../SettingControls";
import { useFetchAurixScenesQuery } from "../scenes/scenes.slice";
import { type ChangesTo, useWholeRecord } from "../setup/useWholeRecord";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { PlaybackVolume } from "./PlaybackVolume";
import { type AurixRemote, storedRemote, useFetchAurixRemoteQuery, useSaveAurixRemoteMutation } from "./remote.slice";

/**
 * Each name is at once a field of `AurixRemote` that holds an id and a key of `Choices`, so a
 * single string finds the options, the chosen value and the field to write.
 */
type DetailField = "messageToPlay" | "sourceToPlay" | "sceneToRun";
type Choices = Record<DetailField, { id: number; name: string }[] | undefined>;

/**
 * `value` is the code kept in `remote.action`. An entry without `detail` needs no second choice,
 * so the form leaves that select out.
 */
const actions: { value: number; label: string; detail?: DetailField }[] = [
  { value: 0, label: "Play Message", detail: "messageToPlay" },
  { value: 1, label: "Play Source To Zones", detail: "sourceToPlay" },
  { value: 2, label: "Run Scene", detail: "sceneToRun" },
  { value: 3, label: "Wake Up" },
  { value: 4, label: "Mute All Zones" },
  { value: 5, label: "Mute All Outputs" },
];

const row = { display: "flex", alignItems: "center", flexWrap: "wrap", gap: 3 };
const selectWidth = { width: { xs: "100%", sm: 350 } };

export function RemoteSettingsPage() {
  const { deviceId } = useDevice();
  const [saveRemote] = useSaveAurixRemoteMutation();
  // The only one of the four reads that gets the polling options; its `active` field can change at
  // the device without any write from this page.
  const read = useFetchAurixRemoteQuery({ deviceId }, devicePolling);
  const scenes = useFetchAurixScenesQuery({ deviceId });
  const messages = useFetchAurixMessagesQuery({ deviceId });
  const sources = useGetAurixSourcesV1Query({ deviceId });
  const reads = [read, scenes, messages, sources];
  // `currentData` is undefined while the answer for a new `deviceId` is on its way, where `data`
  // would still hold the previous device's. The form therefore does not offer one device's scenes
  // for another.
  const choices = {
    messageToPlay: withoutCleared(messages.currentData?.messages),
    sourceToPlay: sources.currentData?.sources,
    sceneToRun: scenes.currentData?.scenes,
  };
  const stored = storedRemote(deviceId);
  const { shown: remote, write } = useWholeRecord({
    lastRead: read.currentData,
    // `change` works on the record as read just before the save, so fields set elsewhere in the
    // meantime are not put back to what this page last saw. `unwrap` makes a failed save reject,
    // which is how the failure gets out of `send`.
    send: (change) => stored.change((fresh) => saveRemote({ ...change(fresh), deviceId }).unwrap()),
    thenRead: stored,
  });

  return (
    <AudioPage page="remote-settings" title="Remote Settings" useMaxWidth={1100}>
      {remote && reads.every(({ currentData }) => currentData) ? (
        <RemoteForm
          remote={remote}
          choices={choices}
          write={(changesTo) => write(changesTo, { success: "Remote updated successfully", failure: "Failed to update remote" })}
        />
      ) : (
        <WaitOrFailure read={reads} text="The remote settings could not be read." />
      )}
    </AudioPage>
  );
}

type FormProps = { remote: AurixRemote; choices: Choices; write(changesTo: ChangesTo<AurixRemote>): void };

function RemoteForm({ remote, choices, write }: FormProps) {
  const { url } = useDeviceMatch();
  // For fields that are set outright, whatever the record holds. A change that builds on present
  // values, like that of one zone in `playbackOptions`, has to call `write` with a function of the
  // record instead.
  const change = (fields: Partial<AurixRemote>) => write(() => fields);

  // A code that is not in the list leaves `action` undefined; the details select is then drawn,
  // but empty and disabled. Code 3 is known and has no `detail`, so there the select is not drawn
  // at all.
  const action = actions.find(({ value }) => value === remote.action);
  const detail = action?.detail;
  // For action 2, `detail` is `sceneToRun`, and a scene `{ id: 4, name: "Evening" }` becomes the
  // option `{ value: 4, label: "Evening" }`. Without a `detail` the list is empty.
  const details = ((detail && choices[detail]) ?? []).map(({ id, name }) => ({ value: id, label: name }));

  // The zone handler below maps over the `playbackOptions` it is given, not those of the `remote`
  // prop. If zone 1 gets a new volume and zone 2 is muted before the first save has ended, the
  // second change builds on the first and both stay.
  return (
    <Stack sx={{ gap: 4 }}>
      <Paper variant="outlined" sx={{ ...row, justifyContent: "space-between", px: 3, py: 2 }}>
        <Typography variant="h5">Remote</Typography>
        <Switch
          checked={remote.enabled}
          onChange={(_, enabled) => change({ enabled })}
          slotProps={{ input: { role: "switch", "aria-label": "Remote" } }}
        />
      </Paper>
      <Stack direction="row" sx={row}>
        <Typography variant="h5">Trigger:</Typography>
        <SettingSwitch label="Invert" checked={remote.inverted} onChange={(inverted) => change({ inverted })} />
        <Typography sx={{ ...row, gap: 1 }}>
          <CircleIcon color={remote.active ? "success" : "disabled"} sx={{ fontSize: 12 }} />
          {remote.active ? "Active" : "Inactive"}
        </Typography>
      </Stack>
      <SettingSelect
        id="remote-action"
        label="Action"
        options={actions}
        value={remote.action}
        onChange={(code) => change({ action: code })}
        sx={selectWidth}
      />
      {(detail || !action) && (
        <Stack direction="row" sx={row}>
          <SettingSelect
            id="remote-action-details"
            label="Action Details"
            options={details}
            value={detail && remote[detail]}
            disabled={!details.length}
            onChange={(id) => detail && change({ [detail]: id })}
            sx={selectWidth}
          />
          {detail === "messageToPlay" && (
            <Button variant="outlined" component={Link} to={`${url}/create-message`} startIcon={<AddIcon />}>
              Create new message
            </Button>
          )}
        </Stack>
      )}
      {detail === "sourceToPlay" && (
        <PlaybackVolume
          remote={remote}
          onVolumeType={(volumeType) => change({ volumeType })}
          onZone={(id, fields) =>
            write(({ playbackOptions }) => ({
              playbackOptions: playbackOptions.map((zone) => (zone.id === id ? { ...zone, ...fields } : zone)),
            }))
          }
        />
      )}
    </Stack>
  );
}
