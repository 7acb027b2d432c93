/*
 * Shows inputs or outputs as a wrapping row of tiles and fills the active ones with the theme's
 * primary colour. The list component handles the empty case and hands each item to a tile, which
 * needs nothing else to draw itself.
 */
import Paper from "@mui/material/Paper";
import Stack from "@mui/material/Stack";
import type { Theme } from "@mui/material/styles";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import type { IoItem } from "./io.slice";

const tileStyle = {
  boxSizing: "border-box",
  width: { xs: "100%", sm: 150 },
  height: 60,
  px: 2,
  alignContent: "center",
  bgcolor: "transparent",
};

/**
 * The rule for "p" reaches both lines of text, so the prefix gives up its secondary colour for one
 * that is readable on the fill.
 */
function activeStyle({ palette }: Theme) {
  const fill = palette.mode === "dark" ? palette.primary.main : palette.primary.light;
  return { border: 0, bgcolor: fill, "& p": { color: palette.getContrastText(fill) } };
}

/**
 * noWrap cuts a long title to the tile's width, so the tooltip carries it in full.
 */
function OrrinIoTile({ title, prefix, isActive = false }: IoItem) {
  return (
    <Tooltip title={title} describeChild>
      <Paper variant="outlined" role="listitem" aria-current={isActive} sx={[tileStyle, isActive && activeStyle]}>
        <Typography noWrap>{title}</Typography>
        {prefix && (
          <Typography noWrap variant="body2" color="textSecondary">
            {prefix}
          </Typography>
        )}
      </Paper>
    </Tooltip>
  );
}

export function OrrinIoTiles({ items = [] }: { items?: IoItem[] }) {
  // A missing list counts as an empty one through the default value.
  if (items.length === 0) return <Typography color="textSecondary">None</Typography>;
  return (
    <Stack role="list" direction="row" sx={{ flexWrap: "wrap", gap: 2 }}>
      {items.map((item, position) => (
        // biome-ignore lint/suspicious/noArrayIndexKey: titles may repeat, and a tile keeps no state
        <OrrinIoTile key={position} {...item} />
      ))}
    </Stack>
  );
}
