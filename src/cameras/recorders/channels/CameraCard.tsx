/*
 * Draws one channel of a recorder as a card, with a camera icon coloured by its connection next to
 * the number and name. That top row is built once and then placed in one of two layouts. The small
 * layout is a single button that reports clicks to its parent and leaves `link`, `variant` and
 * `desc` unused. The large one adds `desc` while the channel is not connected and, when it gets a
 * `link`, an icon button that leads there.
 */
import Box from "@mui/material/Box";
import ButtonBase from "@mui/material/ButtonBase";
import IconButton from "@mui/material/IconButton";
import Typography from "@mui/material/Typography";
import { Link } from "react-router";
import type { RecorderChannelInfo } from "~/services/slices/recorderChannels.slice";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Card } from "~/ui/older/Card";
import { colors, sizes } from "~/ui/theme/ThemeTokens";

export type NvrDvrChannel = Pick<RecorderChannelInfo, "number" | "name" | "desc" | "isConnected">;

type Props = NvrDvrChannel & { link?: string; size?: "large" | "small"; variant?: "active"; onClick?(): void };

/**
 * Slightly see-through, because this card can lie on top of others.
 */
const activeStyle = { border: `1px solid ${colors.brand.primary}`, bgcolor: "background.accent", opacity: 0.9 };

export function CameraCard({ number, name, desc, isConnected, link, size = "large", variant, onClick }: Props) {
  const isSmall = size === "small";
  // `overflowWrap: "anywhere"` lets a long name without spaces break, so that it cannot push a
  // narrow grid column wider.
  const topRow = (
    <Box sx={{ display: "flex", flexDirection: isSmall ? "column" : "row", alignItems: "center", gap: isSmall ? 1 : 3 }}>
      <FontIcon
        variant="surv-ip-camera"
        color={isConnected ? "primary" : "disabled"}
        aria-label={isConnected ? "Connected" : "Not connected"}
        sx={{ fontSize: isSmall ? `calc(3 * ${sizes.normal})` : "4rem" }}
      />
      <Typography variant={isSmall ? "caption" : "body1"} sx={{ overflowWrap: "anywhere", textTransform: "none" }}>
        <strong>{number}</strong> {name}
      </Typography>
    </Box>
  );

  // The small card has no room for the reason of a lost connection, so only the icon's colour and
  // label tell it here.
  if (isSmall) {
    return (
      <Card noPadding>
        <ButtonBase sx={{ width: "100%", height: "100%", p: 1, alignItems: "flex-start" }} onClick={onClick}>
          {topRow}
        </ButtonBase>
      </Card>
    );
  }
  return (
    <Card sx={variant === "active" ? activeStyle : undefined} onClick={onClick}>
      {topRow}
      <Box sx={{ display: "flex", alignItems: "center", gap: 1 }}>
        {!isConnected && (
          <>
            <FontIcon variant="popup-alert" color="danger" />
            <Typography variant="body2" sx={{ color: "ink.error" }}>
              {desc}
            </Typography>
          </>
        )}
        {link && (
          <IconButton component={Link} to={link} size="small" aria-label={`Channel ${number} information`} sx={{ ml: "auto" }}>
            <FontIcon variant="more-info" color="primary" size="large" />
          </IconButton>
        )}
      </Box>
    </Card>
  );
}
