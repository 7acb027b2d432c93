import MoreVertIcon from "@mui/icons-material/MoreVert";
import IconButton from "@mui/material/IconButton";
import Menu from "@mui/material/Menu";
import { type ReactNode, useState } from "react";

/** Any click in the menu closes it. */
export function DeviceMenuButton({ id, children }: { id: string; children: ReactNode }) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  const close = () => setAnchor(undefined);
  return (
    <>
      <IconButton
        id="device-menu-button"
        aria-label="more"
        aria-haspopup="menu"
        aria-expanded={anchor && true}
        aria-controls={anchor && "device-menu"}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        <MoreVertIcon />
      </IconButton>
      <Menu
        id={id}
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={close}
        onClick={close}
        anchorOrigin={{ vertical: "bottom", horizontal: "right" }}
        transformOrigin={{ vertical: "top", horizontal: "right" }}
        slotProps={{ list: { id: "device-menu", "aria-labelledby": "device-menu-button" } }}
      >
        {children}
      </Menu>
    </>
  );
}
