import IconButton from "@mui/material/IconButton";
import Tooltip from "@mui/material/Tooltip";
import type { ReactNode } from "react";
import { useCopyOnLongPress } from "~/ui/clipboard/useCopyOnLongPress";

type Props = { icon: ReactNode; label: string; link?: string; value?: string };

/** On phones only: a tap dials or writes, a long press copies. */
export function ContactCopyButton({ icon, label, link, value }: Props) {
  const copy = useCopyOnLongPress({ value });
  if (!copy.isMobile || !link) return null;
  return (
    <Tooltip title="Copied!" placement="top" arrow open={copy.showCopied} disableHoverListener disableFocusListener disableTouchListener>
      <IconButton
        color="primary"
        href={link}
        aria-label={label}
        onClick={copy.handleClick}
        onTouchStart={copy.handleTouchStart}
        onTouchEnd={copy.handleTouchEnd}
        onTouchCancel={copy.handleTouchEnd}
        // The phone's own menu for links would end the press before it copies.
        onContextMenu={(event) => event.preventDefault()}
        sx={{ flexShrink: 0, WebkitTouchCallout: "none" }}
      >
        {icon}
      </IconButton>
    </Tooltip>
  );
}
