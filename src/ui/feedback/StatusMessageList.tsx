/*
 * Sorts status messages by timestamp, cuts them down to the latest few and draws one line for each
 * in a scrolling log. With nothing to show, no log is drawn at all.
 */
import Box, { type BoxProps } from "@mui/material/Box";
import type { SxProps, Theme } from "@mui/material/styles";
import Typography, { type TypographyProps } from "@mui/material/Typography";
import { sxList } from "../theme/sxList";

export type StatusMessage = { timestamp: number; message: string };

type Props = {
  statusMessages?: readonly StatusMessage[];
  maxMessages?: number;
  containerSx?: SxProps<Theme>;
  messageSx?: SxProps<Theme>;
  typographyProps?: TypographyProps;
  boxProps?: BoxProps;
};

/** The newest messages of a running job, oldest first. */
export function StatusMessageList({ statusMessages = [], maxMessages = 3, containerSx, messageSx, typographyProps, boxProps }: Props) {
  // The copy is needed because `sort` works in place and the input may be frozen. Without
  // `Math.max`, two messages and a limit of 3 would give `slice(-1)` and lose the older one.
  const newest = [...statusMessages].sort((a, b) => a.timestamp - b.timestamp).slice(Math.max(0, statusMessages.length - maxMessages));
  if (newest.length === 0) return null;

  // A job can report twice within one tick, and equal keys would leave stale lines behind.
  const keyOf = (timestamp: number, index: number) =>
    `status-message-${timestamp}${newest[index - 1]?.timestamp === timestamp ? `-${index}` : ""}`;

  // The spreads come last, so an `sx` in `boxProps` or `typographyProps` replaces the whole list,
  // `containerSx` or `messageSx` included.
  return (
    <Box role="log" sx={[{ mt: 3, maxHeight: 250, overflowY: "auto" }, ...sxList(containerSx)]} {...boxProps}>
      {newest.map(({ timestamp, message }, index) => (
        <Typography
          key={keyOf(timestamp, index)}
          variant="body2"
          color="textSecondary"
          sx={[{ display: "block", mb: 1 }, ...sxList(messageSx)]}
          {...typographyProps}
        >
          {message}
        </Typography>
      ))}
    </Box>
  );
}
