/*
 * Shows the user's initial as a button that opens a popover with name, company, password change
 * and logout. The element that was clicked is the only state: it positions the popover, and its
 * presence means open.
 */
import Avatar from "@mui/material/Avatar";
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import IconButton from "@mui/material/IconButton";
import MenuItem from "@mui/material/MenuItem";
import MenuList from "@mui/material/MenuList";
import Popover from "@mui/material/Popover";
import Tooltip from "@mui/material/Tooltip";
import Typography from "@mui/material/Typography";
import { useState } from "react";
import { Link } from "react-router";
import { RoutePath } from "~/services/session/RoutePath";
import { useUser } from "~/services/session/UserContext";
import { colors } from "~/ui/theme/ThemeTokens";
import { useIsBelow } from "~/ui/theme/useIsBelow";
import { WhatsNewToggle } from "./WhatsNewToggle";

/**
 * The small pointer is a 10 px square turned by 45 degrees, sitting 6 px above the paper. Only its
 * top and left borders are drawn, which become the two upper edges after the turn. It lies outside
 * the paper, so overflow must stay visible, or it would be cut off.
 */
const paperWithPointer = {
  minWidth: 220,
  mt: 1.5,
  overflow: "visible",
  bgcolor: "surface.menu",
  boxShadow: 4,
  border: 1,
  borderColor: "divider",
  "&::before": {
    content: '""',
    position: "absolute",
    top: -6,
    right: 15,
    width: 10,
    height: 10,
    bgcolor: "inherit",
    border: "inherit",
    borderWidth: "1px 0 0 1px",
    transform: "rotate(45deg)",
  },
};

type Props = { userName: string; companyName: string; canChangePassword: boolean };

export function AccountMenu({ userName, companyName, canChangePassword }: Props) {
  const [anchor, setAnchor] = useState<HTMLElement>();
  // Decides where the switch goes: in the bar on a wide window, otherwise inside the popover, so
  // it is never shown twice.
  const isWide = !useIsBelow("lg");
  const { user } = useUser();
  // Operations staff have their settings under another route, and the password page hangs below
  // whichever applies.
  const settingsPath = user?.isOps ? RoutePath.ops.children.userSettings : RoutePath.userSettings.base;
  // Also handles clicks that bubble up from inside the popover, so choosing a link closes it
  // without a handler on each entry.
  const close = () => setAnchor(undefined);
  // Takes the first character as a whole, even one made of two code units. An empty name gives
  // undefined, for which the avatar shows no text.
  const [initial] = userName;

  // The box around the switch hides itself when empty, so no bordered gap remains if the switch
  // renders nothing. Logout is only a navigation to the start page, with a doLogout mark in the
  // location's state.
  return (
    <>
      {isWide && <WhatsNewToggle id="betaToggle-bar" />}
      <Tooltip title="Account Menu">
        <IconButton
          size="small"
          aria-label="toggle account menu"
          aria-haspopup="true"
          aria-controls={anchor && "account-menu"}
          aria-expanded={anchor && true}
          onClick={(event) => setAnchor(event.currentTarget)}
        >
          <Avatar sx={{ width: 32, height: 32, fontSize: "1rem", color: "common.white", bgcolor: colors.brand.primary }}>
            {initial ?? ""}
          </Avatar>
        </IconButton>
      </Tooltip>
      {/* Not a `Menu`, which closes on Tab: the keyboard must reach the switch. */}
      <Popover
        id="account-menu"
        anchorEl={anchor}
        open={Boolean(anchor)}
        onClose={close}
        onClick={close}
        anchorOrigin={{ horizontal: "right", vertical: "bottom" }}
        transformOrigin={{ horizontal: "right", vertical: "top" }}
        slotProps={{ paper: { sx: paperWithPointer } }}
      >
        <Box sx={{ px: 3, py: 2, textAlign: "center", overflowWrap: "anywhere" }}>
          <Typography sx={{ fontWeight: 500 }}>{userName}</Typography>
          <Typography variant="body2" color="textSecondary">
            {companyName}
          </Typography>
        </Box>
        {!isWide && (
          <Box sx={{ px: 3, py: 1.5, borderTop: 1, borderColor: "divider", "&:empty": { display: "none" } }}>
            <WhatsNewToggle id="betaToggle-menu" showBlurb onLinkClick={close} />
          </Box>
        )}
        <Divider />
        <MenuList autoFocusItem aria-label="Account">
          {canChangePassword && (
            <MenuItem component={Link} to={`${settingsPath}/change-password`}>
              Change password
            </MenuItem>
          )}
          <MenuItem component={Link} to="/" state={{ doLogout: true }}>
            Logout
          </MenuItem>
        </MenuList>
      </Popover>
    </>
  );
}
