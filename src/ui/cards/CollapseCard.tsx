import ExpandMore from "@mui/icons-material/ExpandMore";
import Box, { type BoxProps } from "@mui/material/Box";
import CircularProgress from "@mui/material/CircularProgress";
import Collapse from "@mui/material/Collapse";
import IconButton from "@mui/material/IconButton";
import Paper from "@mui/material/Paper";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { type MouseEvent, type ReactNode, useId, useState } from "react";
import { sxList } from "../theme/sxList";

const ROW_HEIGHT = 56;

const CONTROLS =
  "a, button, input, select, textarea, label, [role=button], .MuiButtonBase-root, .MuiSwitch-root, .MuiInputBase-root, [data-never-folds]";

/** React also hands the row the clicks of menus and dialogs that its controls have opened elsewhere in the page. */
function isOnBareRow({ target, currentTarget: row }: MouseEvent<HTMLElement>) {
  return target instanceof Element && row.contains(target) && !row.contains(target.closest(CONTROLS));
}

const fade = ({ transitions }: Theme) =>
  transitions.create("opacity", { duration: transitions.duration.short, easing: transitions.easing.sharp });

export type CollapseCardProps = Omit<BoxProps, "title"> & {
  title?: ReactNode;
  /** Stands in place of the title while the card is open. */
  editTitle?: ReactNode;
  titleVariant?: TypographyProps["variant"];
  subtitle?: ReactNode;
  startTitleAdornment?: ReactNode;
  /** After the subtitle. */
  startAdornment?: ReactNode;
  endAdornment?: ReactNode;
  /** The state at the start; later changes are not followed. */
  open?: boolean;
  alwaysOpen?: boolean;
  hasFormError?: boolean;
  loading?: boolean;
  /** For the outer box; `id` and `sx` go to the card itself. */
  boxSx?: SxProps<Theme>;
};

/** The content stays mounted while folded, so that its fields stay in their form. */
export function CollapseCard({
  title,
  editTitle,
  titleVariant = "h5",
  subtitle,
  startTitleAdornment,
  startAdornment,
  endAdornment,
  open = true,
  alwaysOpen = false,
  hasFormError = false,
  loading = false,
  id,
  sx,
  boxSx,
  children,
  ...boxProps
}: CollapseCardProps) {
  const [isUnfolded, setIsUnfolded] = useState(open);
  if (hasFormError && !isUnfolded) setIsUnfolded(true);
  const isOpen = alwaysOpen || isUnfolded;
  const toggle = () => setIsUnfolded(!isUnfolded);

  const isTextTitle = typeof title === "string";
  const panel = `panel-${isTextTitle ? title : "collapse"}`;
  // The panel's own id may hold spaces, which `aria-controls` takes for a list.
  const foldId = useId();

  return (
    <Box sx={boxSx} {...boxProps}>
      <Paper id={id} variant="outlined" sx={[{ position: "relative" }, ...sxList(sx)]}>
        {/* The row can't be a button, since it holds other controls; the keyboard uses the arrow. */}
        <Box
          id={`${panel}-header`}
          aria-controls={foldId}
          onClick={(event) => !alwaysOpen && isOnBareRow(event) && toggle()}
          sx={{
            display: "flex",
            alignItems: "center",
            gap: 1,
            minHeight: ROW_HEIGHT,
            px: 3,
            py: 1,
            cursor: alwaysOpen ? "default" : "pointer",
          }}
        >
          <Box sx={{ flex: 1, minWidth: 0, display: "flex", flexWrap: "wrap", alignItems: "center", columnGap: 2, rowGap: 1 }}>
            <Box sx={{ display: "flex", alignItems: "center", gap: 2, minWidth: 0, "&:empty": { display: "none" } }}>
              {startTitleAdornment}
              {isOpen && editTitle ? (
                <div data-never-folds>{editTitle}</div>
              ) : (
                title && (
                  <Typography variant={titleVariant} {...(!isTextTitle && { component: "div" })} sx={{ overflowWrap: "anywhere" }}>
                    {title}
                  </Typography>
                )
              )}
            </Box>
            {subtitle && <Typography component="div">{subtitle}</Typography>}
            {startAdornment}
            {endAdornment && (
              <Box data-never-folds sx={{ ml: "auto", display: "flex", alignItems: "center", cursor: "auto" }}>
                {endAdornment}
              </Box>
            )}
          </Box>
          {!alwaysOpen && (
            <IconButton
              color="primary"
              edge="end"
              aria-label={isTextTitle && title ? `${title} section` : "Section"}
              aria-expanded={isOpen}
              aria-controls={foldId}
              onClick={toggle}
            >
              <ExpandMore sx={{ rotate: isOpen ? "180deg" : "0deg", transition: "rotate 150ms" }} />
            </IconButton>
          )}
        </Box>
        <Collapse id={foldId} in={isOpen}>
          <Box
            id={`${panel}-content`}
            inert={loading}
            sx={[{ px: 3, pt: 1, pb: 3, transition: fade }, loading && { opacity: 0.05, pointerEvents: "none" }]}
          >
            {children}
          </Box>
        </Collapse>
        {loading && isOpen && (
          <Box
            sx={{
              position: "absolute",
              top: ROW_HEIGHT,
              insetInline: 0,
              height: "60%",
              display: "grid",
              placeContent: "center",
              pointerEvents: "none",
            }}
          >
            <CircularProgress aria-label="Loading" />
          </Box>
        )}
      </Paper>
    </Box>
  );
}
