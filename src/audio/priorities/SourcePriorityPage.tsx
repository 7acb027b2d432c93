import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { DragList } from "~/ui/lists/DragList";
import { useCommand } from "~/ui/writes/useCommand";
import { AudioPage } from "../AudioPage";
import { withoutCleared } from "../messages/message";
import { useFetchAurixMessagesQuery } from "../messages/messages.slice";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { useGetAurixZonesV1Query } from "../zones/zones.slice";
import { type PlaybackGroup, PriorityRow } from "./PriorityRow";
import {
  type AurixZonePriority,
  storedPriorities,
  useDeleteAurixZonePriorityMutation,
  useSaveAurixZonePrioritiesMutation,
} from "./priorities.slice";
import { blankPriority, PlaybackType, playbackKey } from "./priority";
import { useZonePriorities, type ZoneWithPriorities } from "./useZonePriorities";

export function SourcePriorityPage() {
  const { deviceId } = useDevice();
  const zones = useGetAurixZonesV1Query({ deviceId });
  const sources = useGetAurixSourcesV1Query({ deviceId });
  const messages = useFetchAurixMessagesQuery({ deviceId });
  const { list, isLoading, setPriorities } = useZonePriorities(deviceId, zones.currentData?.zones);
  const reads = [zones, sources, messages];

  const used = new Set(list.flatMap(({ priorities }) => priorities.map(playbackKey)));
  const toOptions = (type: number, items: { id: number; name: string }[] = []) =>
    items.map(({ id, name }) => ({ value: `${type}-${id}`, label: name, disabled: used.has(`${type}-${id}`) }));
  const groups = [
    { heading: "Sources", options: toOptions(PlaybackType.Source, sources.currentData?.sources) },
    { heading: "Messages", options: toOptions(PlaybackType.Message, withoutCleared(messages.currentData?.messages)) },
  ];

  return (
    <AudioPage page="source-priority" title="Priority" description="Set priority across the sources in your project">
      {reads.every(({ currentData }) => currentData) ? (
        <Stack inert={isLoading && list.length > 0} sx={{ gap: 4 }}>
          {isLoading && <LinearProgress aria-label="Loading" />}
          {list.map((zone) => (
            <ZonePriorityCard key={zone.id} zone={zone} groups={groups} show={(priorities) => setPriorities(zone.id, priorities)} />
          ))}
        </Stack>
      ) : (
        <WaitOrFailure read={reads} text="The zones, sources or messages could not be read." />
      )}
    </AudioPage>
  );
}

type CardProps = { zone: ZoneWithPriorities; groups: PlaybackGroup[]; show(priorities: AurixZonePriority[]): void };

/** Locked during a write, so that a failure puts back exactly the list that the device holds. */
function ZonePriorityCard({ zone: { id: zoneId, name, priorities }, groups, show }: CardProps) {
  const { deviceId } = useDevice();
  const [savePriorities] = useSaveAurixZonePrioritiesMutation();
  const [deletePriority] = useDeleteAurixZonePriorityMutation();
  const { run, isBusy } = useCommand();

  async function write(
    next: AurixZonePriority[],
    messages: { success?: string; failure: string },
    send = () => savePriorities({ deviceId, zoneId, priorities: next }).unwrap(),
  ) {
    show(next);
    const isSaved = await run({ send: () => storedPriorities(deviceId, zoneId).write(send), ...messages });
    if (!isSaved) show(priorities);
  }

  function update(changed: AurixZonePriority) {
    const next = priorities.length ? priorities.map((entry) => (entry.id === changed.id ? changed : entry)) : [changed];
    write(next, { success: "Priority updated successfully", failure: "Failed to update priority" });
  }

  function reorder(moved: AurixZonePriority[]) {
    // The handles stay enabled during a write, so that they keep the keyboard focus.
    if (isBusy) return;
    const next = moved.map((entry, order) => ({ ...entry, order }));
    write(next, { failure: "Failed to update priority order" });
  }

  function remove(priorityId: number) {
    const next = priorities.filter(({ id }) => id !== priorityId);
    write(next, { success: "Priority deleted successfully", failure: "Failed to delete priority" }, () =>
      deletePriority({ deviceId, zoneId, priorityId }).unwrap(),
    );
  }

  const hasEntries = priorities.length > 0;
  return (
    <CollapseCard
      title={name}
      open={zoneId === 0}
      role="group"
      aria-label={name}
      startAdornment={<Chip size="small" label={`${priorities.length} priority settings`} />}
    >
      <DragList
        id={`droppable-priority-list-${zoneId}`}
        items={hasEntries ? priorities : [blankPriority([])]}
        getId={({ id }) => id}
        canDrag={(entry) => Boolean(playbackKey(entry))}
        onReorder={reorder}
      >
        {(entry) => (
          <PriorityRow
            entry={entry}
            groups={groups}
            disabled={isBusy}
            onChange={update}
            onDelete={hasEntries ? () => remove(entry.id) : undefined}
          />
        )}
      </DragList>
      {hasEntries && (
        <Button
          variant="outlined"
          startIcon={<AddIcon />}
          disabled={isBusy}
          onClick={() => show([...priorities, blankPriority(priorities)])}
        >
          Add Source
        </Button>
      )}
    </CollapseCard>
  );
}
