/*
 * Shows a card for each zone in which its sources and messages are ranked by dragging, added,
 * changed or deleted. The page reads zones, sources and messages, gets the priorities per zone
 * from `useZonePriorities` and builds the options that the rows share. Each card passes its
 * changes to `usePriorityWrites`, which puts the new list on screen through `show`.
 */
import AddIcon from "@mui/icons-material/Add";
import Button from "@mui/material/Button";
import Chip from "@mui/material/Chip";
import LinearProgress from "@mui/material/LinearProgress";
import Stack from "@mui/material/Stack";
import { useDevice } from "~/device-page/DeviceContext";
import { CollapseCard } from "~/ui/cards/CollapseCard";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { WaitOrFailure } from "~/ui/feedback/WaitOrFailure";
import { DragList } from "~/ui/lists/DragList";
import { AudioPage } from "../AudioPage";
import { withoutCleared } from "../messages/message";
import { useFetchAurixMessagesQuery } from "../messages/messages.slice";
import { useGetAurixSourcesV1Query } from "../sources/sources.slice";
import { useGetAurixZonesV1Query } from "../zones/zones.slice";
import { type PlaybackGroup, PriorityRow } from "./PriorityRow";
import { blankPriority, PlaybackType, playbackKey, type ShownPriority } from "./priority";
import { usePriorityWrites } from "./usePriorityWrites";
import { useZonePriorities, type ZoneWithPriorities } from "./useZonePriorities";

export function SourcePriorityPage() {
  const { deviceId } = useDevice();
  const zones = useGetAurixZonesV1Query({ deviceId });
  const sources = useGetAurixSourcesV1Query({ deviceId });
  const messages = useFetchAurixMessagesQuery({ deviceId });
  // The zones are undefined until their read has answered. Zones whose priorities could not be
  // read are kept apart in `unreadZones`, so the others stay usable.
  const { list, unreadZones, isLoading, reload, setPriorities } = useZonePriorities(deviceId, zones.currentData?.zones);
  const reads = [zones, sources, messages];

  // Covers the entries of all zones listed, so a source used in one zone is greyed in the others
  // too. Unsaved blanks add an empty string, which matches no option.
  const used = new Set(list.flatMap(({ priorities }) => priorities.map(playbackKey)));
  // Source 0 gets the value "2-0" and message 0 gets "1-0", so equal ids of the two kinds do not
  // clash.
  const toOptions = (type: number, items: { id: number; name: string }[] = []) =>
    items.map(({ id, name }) => ({ value: `${type}-${id}`, label: name, disabled: used.has(`${type}-${id}`) }));
  const groups = [
    { heading: "Sources", options: toOptions(PlaybackType.Source, sources.currentData?.sources) },
    { heading: "Messages", options: toOptions(PlaybackType.Message, withoutCleared(messages.currentData?.messages)) },
  ];

  // Nothing is listed before all three reads have data, since the rows need names for what they
  // play. While priorities load over a list already shown, `inert` keeps that list from being
  // operated.
  return (
    <AudioPage page="source-priority" title="Priority" description="Set priority across the sources in your project">
      {reads.every(({ currentData }) => currentData) ? (
        <Stack inert={isLoading && list.length > 0} sx={{ gap: 4 }}>
          {isLoading && <LinearProgress aria-label="Loading" />}
          {unreadZones.length > 0 && !isLoading && (
            <ReadFailure
              text={`The priorities of ${unreadZones.map(({ name }) => name).join(", ")} could not be read.`}
              onReload={reload}
            />
          )}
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

type CardProps = { zone: ZoneWithPriorities; groups: PlaybackGroup[]; show(priorities: ShownPriority[]): void };

function ZonePriorityCard({ zone: { id: zoneId, name, priorities }, groups, show }: CardProps) {
  const { deviceId } = useDevice();
  // `show` replaces this zone's list on the page alone; the writes need it together with the
  // current `priorities`.
  const { isBusy, update, reorder, remove } = usePriorityWrites({ deviceId, zoneId, priorities, show });
  // An empty zone shows a blank row that is not part of `priorities`: the chip still says 0, and
  // the row can be neither deleted nor dragged. Choosing something in it goes through `update`
  // like any other change.
  const hasEntries = priorities.length > 0;
  // Adding a source sends nothing; it puts a blank entry on the page. After ids 0 and 3 the new
  // one gets 4, the highest plus one, and the gap is not filled.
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
            isWriting={isBusy}
            onChange={(fields) => update(entry, fields)}
            onDelete={hasEntries ? () => remove(entry) : undefined}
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
