/*
 * Lays out a recorder's channels as a grid of cards on its device page. On wider screens each card
 * has its own link to the channel's page. On a phone the cards are small buttons: a tap stores the
 * channel's number, and a large card with the link is laid over the grid until the user clicks
 * elsewhere. That overlay has no height, so the grid does not move when it opens.
 */
import Box from "@mui/material/Box";
import useMediaQuery from "@mui/material/useMediaQuery";
import { useState } from "react";
import { useDeviceWidgetDetails } from "~/device-page/record/useDeviceWidgetDetails";
import type { WidgetProps } from "~/device-page/WidgetProps";
import { ListWait } from "~/ui/feedback/ListWait";
import { ReadFailure } from "~/ui/feedback/ReadFailure";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { LegacyClickAway } from "~/ui/older/fields/LegacyClickAway";
import { Type } from "~/ui/older/Type";
import { mediaQueries, zIndexLayers } from "~/ui/theme/ThemeTokens";
import { CameraCard, type NvrDvrChannel } from "./CameraCard";

/**
 * Fits in as many columns as the width allows and shares out the rest. Gaps aside, a grid 50rem
 * wide with a minimum of 15rem gets three columns, as four would need 60rem.
 */
const cardGrid = (minWidth: string) => ({ display: "grid", gridTemplateColumns: `repeat(auto-fill, minmax(${minWidth}, 1fr))`, gap: 2 });

// It sticks, so that a channel far down a long list shows its card in view.
const overlay = { position: "sticky", top: 0, height: 0, zIndex: zIndexLayers.cards };

export default function NvrDvrChannelsWidget({ widgetData, deviceId, deviceDetails, match }: WidgetProps) {
  const { data, isLoading, isError, reload } = useDeviceWidgetDetails<{ channels: NvrDvrChannel[] }>(deviceId, widgetData);
  // `noSsr` gives the real answer on the first render, so a phone does not start with the wide
  // layout.
  const isPhone = useMediaQuery(mediaQueries.forPhoneOnly, { noSsr: true });
  const [pickedNumber, setPickedNumber] = useState<number>();

  const channels = data.channels ?? [];
  // Looking the channel up by number keeps the open card in step with newly read data. It closes
  // by itself when the channel is gone from the list or the screen is no longer phone-sized.
  const picked = isPhone && channels.find(({ number }) => number === pickedNumber);
  const linkOf = ({ number }: NvrDvrChannel) => `${match.url}/configure-single-channel-information/${Number(number)}`;

  return (
    <Card background="lighter" sx={{ mt: 4 }}>
      <CardHeader noBorder noMargin>
        <Type tag="h2" variant="h2">{`${deviceDetails.name ?? ""} Channels`}</Type>
      </CardHeader>
      {isLoading && <ListWait />}
      {isError && <ReadFailure text="The recorder's channels could not be read." onReload={reload} />}
      {picked && (
        <Box sx={overlay}>
          <LegacyClickAway onClickAway={() => setPickedNumber(undefined)}>
            <CameraCard {...picked} variant="active" link={linkOf(picked)} />
          </LegacyClickAway>
        </Box>
      )}
      <Box sx={cardGrid(isPhone ? "5rem" : "15rem")}>
        {channels.map((channel) =>
          isPhone ? (
            <CameraCard key={channel.number} {...channel} size="small" onClick={() => setPickedNumber(channel.number)} />
          ) : (
            <CameraCard key={channel.number} {...channel} link={linkOf(channel)} />
          ),
        )}
      </Box>
    </Card>
  );
}
