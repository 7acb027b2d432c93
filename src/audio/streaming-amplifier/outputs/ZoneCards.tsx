/*
 * Draws one card for each zone, with a room picker, the level sliders and the select for the
 * zone's trigger. A chosen room goes to the service through `assign`, and the new `roomId` comes
 * back down with the selection. The sliders stay locked while the zone is in no room, which is
 * judged from that `roomId` and from the names of the rooms chosen here. A failed assignment
 * raises a counter that makes the pickers start afresh.
 */
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { RoomSearchOrCreate } from "~/automation/rooms/RoomSearchOrCreate";
import { useDevice } from "~/device-page/DeviceContext";
import type { Room } from "~/services/slices/rooms.slice";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { useSnackbar } from "~/ui/snackbar/useSnackbar";
import { SettingSelect } from "../../SettingControls";
import { settingWrite } from "../orrinSetting";
import { useModifyTrigger } from "../triggers/useTriggerSettings";
import { OutputLevelSliders } from "./OutputLevelSliders";
import type { OutputAreaProps } from "./OutputSettingsCard";
import type { OrrinOutput, OutputsSelection } from "./outputSettings";
import { usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation } from "./outputs.slice";

/**
 * An absent `zones`, which is what `selectOutputs` gives for a single output, draws no card.
 */
export function ZoneCards({ selection: { zones = [], triggerOptions, isLoading, outputsDisabled }, setOutput }: OutputAreaProps) {
  const { deviceId } = useDevice();
  const { enqueueSuccessSnackbar, enqueueErrorSnackbar } = useSnackbar({ autoHideDuration: 2000 });
  // One mutation state serves all the cards, so an assignment in one zone locks the room pickers
  // of the others too.
  const [putRoom, { isLoading: isAssigning }] = usePutOrrinDeviceIdSettingsOutputsRoomV1Mutation();
  // By room id, so that a refused choice leaves no trace.
  const [chosenRoomNames, setChosenRoomNames] = useState<Record<string, string>>({});
  // Part of each picker's key. A failure therefore mounts every picker anew, with the room that
  // its zone holds.
  const [refusals, setRefusals] = useState(0);
  const isWaiting = isLoading || isAssigning;

  async function assign({ currentBindingId: bindingId }: OrrinOutput, room?: Room) {
    // Without a binding id there is nothing to address, and a cleared picker passes no room;
    // neither sends a write.
    if (!room || bindingId === undefined) return;
    // Noted before the request, because the room id may reach the zone before the answer does, and
    // `isInNoRoom` then needs the name.
    setChosenRoomNames((names) => ({ ...names, [room.id]: room.name }));
    const { error: failure } = await putRoom(settingWrite(deviceId, { roomId: room.id, bindingId }));
    if (!failure) return void enqueueSuccessSnackbar("Zone successfully assigned to room.");
    enqueueErrorSnackbar("Failed to assign zone to room.");
    setRefusals((count) => count + 1);
  }

  // The name is looked up as well, for a room called "Unassigned" that has an id of its own. A
  // zone whose `roomId` is missing, not empty, does not pass the first test.
  const isInNoRoom = ({ roomId }: OrrinOutput) => roomId === "" || chosenRoomNames[roomId ?? ""] === "Unassigned";

  return zones.map((zone, position) => (
    <CollapseCard
      key={zone.currentBindingId ?? position}
      id={`zone-${zone.name || position}`}
      title={`Zone ${position + 1}`}
      titleVariant="h4"
    >
      <Stack role="group" aria-label={`Zone ${position + 1}`} sx={{ gap: 3 }}>
        <RoomSearchOrCreate
          // It takes its room once, and must follow when a choice is taken back.
          key={`${zone.roomId} ${refusals}`}
          id={`zone-${position}-room`}
          label="Assign Room to Zone"
          placeholder=""
          disableClearable
          actsAtOnce
          preselectedRoomId={zone.roomId}
          disabled={isWaiting || zone.currentBindingId === undefined}
          handleSelectedRoom={(room) => assign(zone, room)}
          sx={{ width: { md: "50%" } }}
        />
        <OutputLevelSliders settingsData={zone} setOutput={setOutput} disabled={outputsDisabled || isInNoRoom(zone)} loading={isWaiting} />
        <ZoneTriggerSelect options={triggerOptions} trigger={zone.trigger} />
      </Stack>
    </CollapseCard>
  ));
}

/**
 * Writes by `trigger.index`, not by the zone's position, since the two need not agree. A zone
 * without a trigger shows a locked select and sends nothing.
 */
function ZoneTriggerSelect({ options = [], trigger }: { options: OutputsSelection["triggerOptions"]; trigger: OrrinOutput["trigger"] }) {
  const { modifyTrigger, isPutting } = useModifyTrigger(useDevice().deviceId);
  return (
    <>
      <Divider />
      <Typography variant="h5">Trigger</Typography>
      <SettingSelect
        label="Label"
        width={200}
        options={options}
        value={trigger?.assignment}
        disabled={isPutting || !trigger}
        onChange={(assignment) => trigger && modifyTrigger(trigger.index, assignment)}
      />
    </>
  );
}
