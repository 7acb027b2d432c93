/*
 * Draws the heading of a page with its optional back arrow, icon, subtitles, chips and badge, and
 * passes a textual title on to the browser's tab. Window width decides the heading's size, whether
 * the badge stands beside or below it, and whether chips are drawn. An `editor` takes the
 * heading's place alone, so that everything around it stays put during an edit.
 */
import ChevronLeftIcon from "@mui/icons-material/ChevronLeft";
import Box from "@mui/material/Box";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import type { SvgIconProps } from "@mui/material/SvgIcon";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import type { ComponentType, ReactNode } from "react";
import { useLeaveScreen } from "../routing/useLeaveScreen";
import { sxList } from "../theme/sxList";
import { useIsBelow } from "../theme/useIsBelow";
import { PageTitleChips, type PageTitleChipsProps } from "./PageTitleChips";
import { useDocumentTitle } from "./useDocumentTitle";

export type PageTitleProps = Omit<PageTitleChipsProps, "sx"> & {
  /** A text also names the browser's tab; for anything else the screen calls `useDocumentTitle` itself. */
  title?: ReactNode;
  id?: string;
  /**
   * Off unless asked for; `PageBase` turns it on by default.
   */
  backArrow?: boolean;
  /** Called in place of going one step back. */
  backClickHandler?: () => void;
  /**
   * This and `CustomIconComponent` exclude each other: when both are given, neither is drawn. This
   * one receives a size and colour, the custom one no props at all.
   */
  IconComponent?: ComponentType<SvgIconProps>;
  CustomIconComponent?: ComponentType;
  upperSubtitle?: ReactNode;
  lowerSubtitle?: ReactNode;
  /** A CSS colour or a path into the palette, such as "ink.error". */
  lowerSubtitleColor?: string;
  /** Shown where there is no lower subtitle. */
  description?: ReactNode;
  badge?: ReactNode;
  titleSxProps?: SxProps<Theme>;
  /** Drawn in place of the heading. */
  editor?: ReactNode;
};

/**
 * The clamp works only together with the box display, the vertical orientation and the hidden
 * overflow, so these belong together. Breaking anywhere lets one long word wrap instead of
 * widening the row.
 */
const twoLines = { display: "-webkit-box", WebkitBoxOrient: "vertical", WebkitLineClamp: 2, overflow: "hidden", overflowWrap: "anywhere" };

// The theme's `h5` is smaller there, since it titles cards too.
const largestOnPhone = { "&&": { fontSize: "1.125rem" } };

/**
 * The text column and the rows around it have a `minWidth` of 0, because a flex item otherwise
 * refuses to become narrower than its content and a long title would push out of the page.
 */
export function PageTitle(props: PageTitleProps) {
  const { title, IconComponent, CustomIconComponent, upperSubtitle, lowerSubtitle, description } = props;
  // Without a `backClickHandler` the arrow uses this, with "/" as the place to go when there is no
  // step back to take.
  const { goBackOr } = useLeaveScreen();
  const isPhone = useIsBelow("sm");
  // The hook runs on every render, as hooks must, and is given undefined for a title that isn't
  // text; it then registers no name. During an edit the tab keeps the name in `title`, whatever is
  // typed in the editor.
  useDocumentTitle(typeof title === "string" ? title : undefined);

  // An empty lower subtitle counts as none, so the description takes its place.
  const textBelow = lowerSubtitle || description;
  // The arrow and icon should stand level with the heading. With text only above it they go to the
  // bottom, with text only below it to the top, and with both or neither to the middle.
  const alignItems = upperSubtitle && !textBelow ? "flex-end" : textBelow && !upperSubtitle ? "flex-start" : "center";
  return (
    <Stack id={props.id} direction="row" sx={{ alignItems, gap: 1, minWidth: 0 }}>
      {props.backArrow && (
        <IconButton
          disableRipple
          aria-label="navigate back"
          data-testid="NavigateBackButton"
          onClick={() => (props.backClickHandler ? props.backClickHandler() : goBackOr("/"))}
          sx={{ p: 0.5 }}
        >
          <ChevronLeftIcon color="primary" sx={{ fontSize: 32 }} />
        </IconButton>
      )}
      {IconComponent && !CustomIconComponent && (
        <IconComponent data-testid="LeftIcon" sx={{ m: 0.5, fontSize: 32, color: "text.secondary" }} />
      )}
      {CustomIconComponent && !IconComponent && (
        <Box data-testid="CustomIcon" sx={{ display: "flex", m: 0.5 }}>
          <CustomIconComponent />
        </Box>
      )}
      <Box sx={{ minWidth: 0 }}>
        {upperSubtitle && (
          <Typography data-testid="UpperSubtitle" variant="subtitle1" component="h2">
            {upperSubtitle}
          </Typography>
        )}
        <Stack direction={isPhone ? "column" : "row"} sx={{ gap: isPhone ? 1 : 2, alignItems: isPhone ? "flex-start" : "center" }}>
          <Stack direction="row" sx={{ alignItems: "center", gap: 2, minWidth: 0, minHeight: 38 }}>
            {props.editor ? (
              <div data-testid="Title">{props.editor}</div>
            ) : (
              <Typography
                data-testid="Title"
                component="h1"
                variant={isPhone ? "h5" : "h1"}
                sx={[twoLines, isPhone && largestOnPhone, ...sxList(props.titleSxProps)]}
              >
                {title}
              </Typography>
            )}
            {!isPhone && <PageTitleChips plans={props.plans} pro={props.pro} verified={props.verified} />}
          </Stack>
          {props.badge}
        </Stack>
        {lowerSubtitle && (
          <Typography
            data-testid="LowerSubtitle"
            variant="subtitle1"
            component="h2"
            sx={{ color: props.lowerSubtitleColor, lineHeight: 1.5 }}
          >
            {lowerSubtitle}
          </Typography>
        )}
        {description && !lowerSubtitle && (
          <Typography data-testid="Description" component="div">
            {description}
          </Typography>
        )}
      </Box>
    </Stack>
  );
}
