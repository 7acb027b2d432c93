/*
 * Shows a resource type as an icon with its name, and lets the user pick another from a menu. The
 * choices are the keys of linkedResourceTypeIcons, so a type added there appears here too. The
 * caller owns the chosen type; only the anchor of the open menu is kept here.
 */
import ArrowDropDown from "@mui/icons-material/ArrowDropDown";
import Box from "@mui/material/Box";
import Button from "@mui/material/Button";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { useState } from "react";
import { FontIcon } from "~/ui/icons/FontIcon";
import { linkedResourceTypeIcons } from "./linkedResource";

/**
 * A type without an icon gets the document icon but keeps its own name. The capital letter is
 * styling alone: "link" reads as "Link" while the value stays lower case.
 */
export function ResourceType({ type }: { type: string }) {
  return (
    <Box component="span" sx={{ display: "inline-flex", alignItems: "center", gap: 1, textTransform: "capitalize" }}>
      <FontIcon variant={linkedResourceTypeIcons[type] ?? linkedResourceTypeIcons.document} size="large" />
      {type}
    </Box>
  );
}

/** Chooses the type of the new entry, or of a row that is being edited. */
export function LinkedResourceTypeMenu({ type, onChange }: { type: string; onChange: (type: string) => void }) {
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  // The menu is drawn in a portal, yet React still bubbles its key events to the components around
  // it.
  return (
    <>
      <Button
        variant="text"
        color="inherit"
        aria-label={`Type: ${type}`}
        aria-haspopup="menu"
        onClick={(event) => setAnchor(event.currentTarget)}
        sx={{ flex: "none", px: 0, fontWeight: 400 }}
      >
        <ResourceType type={type} />
        <ArrowDropDown fontSize="small" />
      </Button>
      {/* The grid around the menu would take its arrow keys. */}
      <Menu
        id="long-menu"
        open={Boolean(anchor)}
        anchorEl={anchor}
        onClose={() => setAnchor(null)}
        onKeyDown={(event) => event.stopPropagation()}
      >
        {Object.keys(linkedResourceTypeIcons).map((choice) => (
          <MenuItem
            key={choice}
            selected={choice === type}
            onClick={() => {
              onChange(choice);
              setAnchor(null);
            }}
          >
            <ResourceType type={choice} />
          </MenuItem>
        ))}
      </Menu>
    </>
  );
}
