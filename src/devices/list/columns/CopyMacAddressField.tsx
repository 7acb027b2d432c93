/*
 * Shows a MAC address that can be copied, in one of two layouts that share the state of a single
 * copy hook. On a mobile device the text itself takes the touch handlers, and the tooltip appears
 * only to confirm the copy. Elsewhere a button shows up on hover or keyboard focus, and its
 * tooltip changes from an invitation to a confirmation.
 */
import ContentCopy from "@mui/icons-material/ContentCopy";
import IconButton from "@mui/material/IconButton";
import { styled } from "@mui/material/styles";
import Tooltip from "@mui/material/Tooltip";
import { useCopyOnLongPress } from "~/ui/clipboard/useCopyOnLongPress";

const Field = styled("span")({
  display: "flex",
  alignItems: "center",
  minWidth: 0,
  cursor: "default",
  "& > span": { overflow: "hidden", whiteSpace: "nowrap", textOverflow: "ellipsis" },
  // Its column has no room to spare.
  "& > button": { opacity: 0, padding: 1 },
  "&:hover > button, & > button:focus-visible": { opacity: 1 },
  "@media (hover: none)": { "& > button": { opacity: 1 } },
});

export function CopyMacAddressField({ macAddress, tabIndex }: { macAddress?: string; tabIndex?: number }) {
  // Called before the return for a missing address, because React needs the same hooks in the same
  // order on each render.
  const copy = useCopyOnLongPress({ value: macAddress });
  if (!macAddress) return null;

  if (copy.isMobile) {
    return (
      <Tooltip describeChild open={copy.showCopied} title={copy.showCopied && "Copied!"} placement="top" disableTouchListener>
        <Field
          // Else the same long press would bring up the phone's own selection.
          sx={{ userSelect: "none" }}
          onClick={copy.handleClick}
          onTouchStart={copy.handleTouchStart}
          onTouchEnd={copy.handleTouchEnd}
          onTouchCancel={copy.handleTouchEnd}
        >
          <span>{macAddress}</span>
        </Field>
      </Tooltip>
    );
  }
  return (
    <Field onClick={copy.handleClick}>
      <span>{macAddress}</span>
      <Tooltip title={copy.showCopied ? "Copied!" : "Copy MAC address"} placement="top">
        <IconButton size="small" tabIndex={tabIndex} onClick={copy.handleCopyToClipboard}>
          <ContentCopy sx={{ fontSize: 16 }} />
        </IconButton>
      </Tooltip>
    </Field>
  );
}
