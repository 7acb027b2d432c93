/*
 * Frames a list of networks with a heading and a divider, and shows a wait in place of the rows
 * while they load. The section does not look at its children, so the caller decides when to pass
 * the placeholder for an empty list.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Typography from "@mui/material/Typography";
import { type ReactNode, useId } from "react";
import { ListWait } from "~/ui/feedback/ListWait";
import { Placeholder } from "~/ui/page/Placeholder";

type Props = { title: string; isLoading: boolean; children?: ReactNode };

/**
 * The wait's minimum height by breakpoint: 234 on narrow screens, 134 from `md` up.
 */
const TWO_NETWORKS = { xs: 234, md: 134 };

/** A titled list of networks, of either generation. */
export function NetworkSection({ title, isLoading, children }: Props) {
  // Unique for each section, so that two on one page are each labelled by their own heading.
  const titleId = useId();
  return (
    <Box component="section" aria-labelledby={titleId} sx={{ my: 2 }}>
      <Typography id={titleId} variant="h4" component="h2" sx={{ px: 3, py: 2, bgcolor: "background.paper" }}>
        {title}
      </Typography>
      <Divider />
      {isLoading ? <ListWait minHeight={TWO_NETWORKS} /> : children}
    </Box>
  );
}

export function NoNetworks({ isGuest }: { isGuest: boolean }) {
  const id = isGuest ? "no-guest-networks" : "no-networks";
  const title = isGuest ? "No wireless guest networks created" : "No wireless networks created";
  return <Placeholder id={id} iconId={`${id}-icon`} icon="wifi" title={title} />;
}
