/*
 * Supplies the toolbar's flex container and two of its buttons, one for the columns panel and one
 * for row density. Both buttons act through the grid's api and keep no copy of the setting: the
 * density comes back from useGrid, and the panel is opened by the table. Their captions come from
 * localeText, with fixed English names for screen readers where a caption is empty.
 */
import DensityLarge from "@mui/icons-material/DensityLarge";
import DensityMedium from "@mui/icons-material/DensityMedium";
import DensitySmall from "@mui/icons-material/DensitySmall";
import ViewColumn from "@mui/icons-material/ViewColumn";
import Button, { type ButtonProps } from "@mui/material/Button";
import ListItemIcon from "@mui/material/ListItemIcon";
import Menu from "@mui/material/Menu";
import MenuItem from "@mui/material/MenuItem";
import { styled } from "@mui/material/styles";
import { useState } from "react";
import { useGrid } from "../GridContext";

export const GridToolbarContainer = styled("div")(({ theme }) => ({
  display: "flex",
  flex: "none",
  flexWrap: "wrap",
  alignItems: "center",
  gap: theme.spacing(1),
  paddingBlock: theme.spacing(1),
}));

/**
 * The caller's props come after the defaults and before onClick, so they can restyle or rename the
 * button but not replace what it does. The panel is anchored to the button's parent, or to the
 * button itself if it has none.
 */
export function GridToolbarColumnsButton(button: ButtonProps) {
  const { api, localeText } = useGrid();
  return (
    <Button
      variant="text"
      size="small"
      startIcon={<ViewColumn />}
      aria-label={localeText.toolbarColumns || "Customize"}
      aria-haspopup="dialog"
      {...button}
      onClick={({ currentTarget }) => api.showColumnsPanel(currentTarget.parentElement ?? currentTarget)}
    >
      {localeText.toolbarColumns}
    </Button>
  );
}

/**
 * The order is that of the menu. As const keeps each value a literal type, which setDensity can
 * accept where a plain string would be too wide.
 */
const densities = [
  { value: "compact", label: "Compact", icon: <DensitySmall fontSize="small" /> },
  { value: "standard", label: "Standard", icon: <DensityMedium fontSize="small" /> },
  { value: "comfortable", label: "Comfortable", icon: <DensityLarge fontSize="small" /> },
] as const;

/**
 * The anchor doubles as the open flag: the menu exists while an element is set, and null removes
 * it. The button shows the icon of the current density, or none if the density matches no entry.
 */
export function GridToolbarDensitySelector(button: ButtonProps) {
  const { api, density, localeText } = useGrid();
  const [anchor, setAnchor] = useState<HTMLElement | null>(null);
  return (
    <>
      <Button
        variant="text"
        size="small"
        startIcon={densities.find(({ value }) => value === density)?.icon}
        aria-label={localeText.toolbarDensity || "Density"}
        aria-haspopup="menu"
        aria-expanded={anchor ? true : undefined}
        {...button}
        onClick={(event) => setAnchor(event.currentTarget)}
      >
        {localeText.toolbarDensity}
      </Button>
      {anchor && (
        <Menu open anchorEl={anchor} onClose={() => setAnchor(null)}>
          {densities.map(({ value, label, icon }) => (
            <MenuItem
              key={value}
              role="menuitemradio"
              aria-checked={value === density}
              selected={value === density}
              onClick={() => {
                api.setDensity(value);
                setAnchor(null);
              }}
            >
              <ListItemIcon>{icon}</ListItemIcon>
              {label}
            </MenuItem>
          ))}
        </Menu>
      )}
    </>
  );
}
