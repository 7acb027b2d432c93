/*
 * Draws a setting as a row or a card from the same shared parts as `SettingLink`, but with a flat
 * background and with icons of its own for some markers. The two forms are laid out separately,
 * because their titles, markers and extra content differ.
 */
import ErrorOutlined from "@mui/icons-material/ErrorOutlineOutlined";
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Box from "@mui/material/Box";
import Typography from "@mui/material/Typography";
import type { ReactNode } from "react";
import { FontIcon } from "../icons/FontIcon";
import { colors, sizes } from "../theme/ThemeTokens";
import { cardGlyphColor, DisabledMarker, InfoMarker, SettingCardLink, type SettingProps, SettingRow, titleLineLook } from "./SettingParts";

type Props = SettingProps & {
  /** Replaces a card's glyph. */
  icon?: ReactNode;
};

/**
 * One element serves all settings; it has no state or props that vary.
 */
const errorIcon = <ErrorOutlined color="error" fontSize="small" />;

/** `SettingLink` in a flatter look, with the component kit's icons. */
export function SettingLinkWithIcon({ icon, ...setting }: Props) {
  // `icon` has been split off, so the shared parts receive the plain setting. `hasDisableStyling`
  // governs only the row's grey background here: a disabled title changes its colour even when it
  // is false.
  const { title, description, disabled, disabledTooltip, hasDisableStyling = true, iconName, customIcon, customContent } = setting;

  // `icon`, `customIcon` and `customContent` are not drawn by this branch itself; it adds only the
  // title line and the description.
  if (!setting.isCard) {
    return (
      <SettingRow setting={setting} background={disabled && hasDisableStyling ? colors.gray.lighter : undefined} align="flex-start">
        <Box sx={titleLineLook}>
          <Typography component="div" color={disabled ? "textSecondary" : "primary"}>
            {title}
          </Typography>
          <InfoMarker setting={setting} />
          <DisabledMarker setting={setting} icon={errorIcon} />
        </Box>
        {description && <Typography component="div">{description}</Typography>}
      </SettingRow>
    );
  }

  // A null or undefined `icon` falls back to the glyph of `iconName`, and without that name there
  // is none. The error icon is passed only when there is no `disabledTooltip`, whereas a row
  // passes it regardless. `customIcon` disappears when the setting is disabled, but
  // `customContent` stays.
  return (
    <Box sx={{ bgcolor: "background.default" }}>
      <SettingCardLink setting={setting}>
        <Box sx={{ display: "flex", alignItems: "flex-start", p: sizes.normal }}>
          {icon ?? (iconName && <FontIcon variant={iconName} size="xx-large" color={cardGlyphColor(setting)} />)}
          <Box sx={{ flexGrow: 1, minWidth: 0, ml: 2 }}>
            <Box sx={titleLineLook}>
              <Typography variant="h5" color={disabled ? "textPrimary" : "primary"}>
                {title}
              </Typography>
              <InfoMarker setting={setting} icon={<InfoOutlined color="info" fontSize="small" />} />
              <DisabledMarker setting={setting} icon={disabledTooltip ? undefined : errorIcon} />
            </Box>
            {!disabled && customIcon}
            {description && (
              <Typography component="div" variant="body2" sx={{ mt: 1 }}>
                {description}
              </Typography>
            )}
            {customContent && <Box sx={{ mt: 1 }}>{customContent}</Box>}
          </Box>
        </Box>
      </SettingCardLink>
    </Box>
  );
}
