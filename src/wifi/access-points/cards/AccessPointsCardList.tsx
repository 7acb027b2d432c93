/*
 * Shows access points as a windowed list of cards, where each card is either an editor or a
 * read-only summary. The list puts the items in display order, finds each one's position in the
 * form by `deviceId` and passes that position to the card. The card picks its branch from it:
 * without a position, or with an item that is not editable, it only shows values. The editing
 * branch hands the position on, so that its fields can address their entry in the form.
 */
import Box from "@mui/material/Box";
import LinearProgress from "@mui/material/LinearProgress";
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import { memo } from "react";
import { CardWindow } from "~/ui/grid/cards/CardWindow";
import { GridNoRowsOverlay } from "~/ui/grid/GridOverlayMessage";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { SiteSurveyMemory } from "../../site-survey/useSiteSurvey";
import { type AccessPointItem, isEditable, isOrb, nameOf } from "../AccessPointItem";
import type { AccessPointDraft } from "../AccessPointsFormValues";
import { controllersFirst } from "../accessPointRules";
import { AccessPointCardHeader, AccessPointNameRow } from "./AccessPointCardHeader";
import { AccessPointDeviceInfo } from "./AccessPointDeviceInfo";
import { RadioBandColumns } from "./RadioBandColumns";
import { ReadOnlyChannelRow } from "./ReadOnlyChannelRow";

type Shared = { channelOptimizationMode: string; isUpdatingAccessPoints: boolean };

type Props = Shared & {
  radioItems: AccessPointItem[];
  /** The entries of the form; none outside editing. */
  drafts: AccessPointDraft[];
};

export function AccessPointsCardList({ radioItems, drafts, ...shared }: Props) {
  const isStacked = useIsBelow("md");
  const items = controllersFirst(radioItems);
  // The form addresses entries by position in `drafts`, while the cards follow another order, so a
  // list index must not serve as form index. With drafts for "a" and "b" and cards in the order
  // "b", "a", the first card gets 1. An item without a draft gets undefined.
  const radioNums = new Map(drafts.map(({ deviceId }, radioNum) => [deviceId, radioNum]));
  // Editors are taller than summaries, and below `md` the parts of a card are stacked: an editor
  // is guessed at 420, or 420 * 2.5 = 1050 when stacked.
  const guessedHeight = (drafts.length > 0 ? 420 : 300) * (isStacked ? 2.5 : 1);

  return (
    <SiteSurveyMemory>
      {items.length === 0 ? (
        <Box sx={{ p: 4 }}>
          <GridNoRowsOverlay />
        </Box>
      ) : (
        <CardWindow count={items.length} batchSize={2} guessedCardHeight={guessedHeight}>
          {(index) => {
            const { deviceId } = items[index];
            return <AccessPointsCard key={deviceId} radioItem={items[index]} radioNum={radioNums.get(deviceId)} {...shared} />;
          }}
        </CardWindow>
      )}
    </SiteSurveyMemory>
  );
}

type CardProps = Shared & {
  radioItem: AccessPointItem;
  /** Its place in the form's `data`. Without one it is read-only. */
  radioNum?: number;
};

/**
 * `position: relative` makes the card the anchor of the absolutely placed progress bar, and
 * `overflow: hidden` clips that bar at the card's edges.
 */
const card = { position: "relative", overflow: "hidden", display: "flex", flexDirection: "column", gap: 3, p: 3 };
const body = { flexDirection: { md: "row" }, gap: 4 };

/**
 * `memo` compares props shallowly. The index and the flags are primitives, so an item changed in
 * place, without a new object, would not redraw its card.
 */
const AccessPointsCard = memo(function AccessPointsCard({
  radioItem,
  radioNum,
  channelOptimizationMode,
  isUpdatingAccessPoints,
}: CardProps) {
  const frame = { role: "group", "aria-label": nameOf(radioItem), variant: "outlined", sx: card } as const;

  if (radioNum === undefined || !isEditable(radioItem)) {
    // An item without a template has no values to show. A disconnected access point keeps its row
    // unless `isOrb` accepts it.
    const hasRadios = !radioItem.isDedicatedMaster && radioItem.currentSettings.hasTemplate && (radioItem.connected || !isOrb(radioItem));
    return (
      <Box sx={{ pb: 2 }}>
        <Paper {...frame}>
          <AccessPointCardHeader radioItem={radioItem} />
          <Stack sx={body}>
            <AccessPointDeviceInfo radioItem={radioItem} />
            {hasRadios && <ReadOnlyChannelRow radioItem={radioItem} />}
          </Stack>
        </Paper>
      </Box>
    );
  }

  const edited = { radioItem, radioNum, disabled: isUpdatingAccessPoints };
  // One element with two uses: the name row gets it as a prop in every case, the body renders it
  // only if the item is not a dedicated master.
  const channelRow = <RadioBandColumns {...edited} channelOptimizationMode={channelOptimizationMode} />;
  return (
    <Box sx={{ pb: 2 }}>
      <Paper {...frame} data-testid="accessPointsCard">
        <AccessPointNameRow {...edited} channelRow={channelRow} />
        <Stack sx={body}>
          <AccessPointDeviceInfo radioItem={radioItem} radioNum={radioNum} isUpdatingAccessPoints={isUpdatingAccessPoints} />
          {!radioItem.isDedicatedMaster && channelRow}
        </Stack>
        {isUpdatingAccessPoints && <LinearProgress aria-label="Updating" sx={{ position: "absolute", insetInline: 0, bottom: 0 }} />}
      </Paper>
    </Box>
  );
});
