/*
 * Draws the row of status tiles under the identity grid. buildStatusTiles turns the record into
 * tile descriptions, and Tile picks the form for each: a rotating tile for a list of readings, a
 * link where there is a url, and otherwise a plain card.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import { Link, resolvePath } from "react-router";
import { useSiteZone } from "~/locations/useSiteZone";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { CardBox } from "~/ui/cards/CardBox";
import { LegacyDetailCard } from "~/ui/older/LegacyDetailCard";
import { useDeviceMatch } from "../../useDeviceMatch";
import type { DetailsRecord } from "../detailsRecord";
import { buildStatusTiles, type StatusTile } from "./buildStatusTiles";
import { RotatingStatusTile } from "./RotatingStatusTile";

/** Nearly every device has tiles, so their room is kept while they are read. */
const expectedTile = (
  <Box aria-hidden sx={{ visibility: "hidden" }}>
    <LegacyDetailCard title="&nbsp;" value="&nbsp;" />
  </Box>
);

export function DeviceStatusTiles({ record, isLoading }: { record: DetailsRecord; isLoading: boolean }) {
  const [linksToZone] = useSplitTreatment(FeatureFlag.dspMlpPlus);
  const siteZone = useSiteZone();
  const tiles = buildStatusTiles(record, { linksToZone, siteZone });
  // An empty list means nothing to show only once loading is over. Before that an invisible tile
  // holds the row's height.
  if (tiles.length === 0 && !isLoading) return null;

  // Radios share their captions.
  const names = tiles.map((tile) => tile.title ?? tile.popupTitle);
  // The name is followed by the number of equal names before it: Radio, Radio, CPU give Radio-0,
  // Radio-1, CPU-0. A tile thus keeps its state, such as its turn, when a tile of another name is
  // added in front.
  const keyAt = (index: number) => `${names[index]}-${names.slice(0, index).filter((name) => name === names[index]).length}`;
  return (
    <Box sx={{ mt: 1, mb: -1, "& .CardBox > :last-child > :not(* + *)": { ml: 0 } }}>
      <CardBox showFullHeightArrows>
        {tiles.length === 0 && expectedTile}
        {tiles.map((tile, index) => (
          <Tile key={keyAt(index)} {...tile} />
        ))}
      </CardBox>
    </Box>
  );
}

function Tile({ data, popupTitle, url, value, ...look }: StatusTile) {
  const device = useDeviceMatch();
  // A list of readings takes precedence, and the tile's url and value are then ignored.
  if (data) return <RotatingStatusTile data={data} popupTitle={popupTitle} title={look.title} />;

  // The card takes the number 0 for no value.
  const shown = typeof value === "number" ? String(value) : value;
  if (!url) return <LegacyDetailCard {...look} value={shown} />;
  // A relative url is resolved against the device's page: "zones" under "/devices/a" leads to
  // "/devices/a/zones", while a url with a leading slash stays as it is.
  return (
    <ButtonBase component={Link} to={resolvePath(url, device.url)} sx={{ mx: "0.5rem", mb: "0.5rem", "&& > div": { m: 0 } }}>
      <LegacyDetailCard {...look} value={shown} color="primary.main" />
    </ButtonBase>
  );
}
