/*
 * Builds the title line, markers and description of a setting once, then puts them into either a
 * row or a raised card. The whole `setting` is handed on to the shared parts, so markers, link and
 * frame work from the same values.
 */
import Box from "@mui/material/Box";
import { alpha } from "@mui/material/styles";
import Typography from "@mui/material/Typography";
import { FontIcon } from "../icons/FontIcon";
import { raisedEdge } from "../theme/namedTokens";
import { sxList } from "../theme/sxList";
import { colors, sizes } from "../theme/ThemeTokens";
import {
  cardGlyphColor,
  DisabledMarker,
  InfoMarker,
  outerProps,
  SettingCardLink,
  type SettingProps,
  SettingRow,
  titleLineLook,
} from "./SettingParts";

/** One setting of a list, as a row or a card that leads to its page. `showWarning` is for rows. */
export function SettingLink({ showWarning, ...setting }: SettingProps & { showWarning?: boolean }) {
  const { title, description, disabled, isCard, iconName, customIcon, customContent } = setting;
  // Cards ignore `showWarning`. This one flag drives the title's colour, the alert icon and the
  // row's background, so they change together.
  const hasWarning = showWarning && !isCard;

  // A warning outranks `disabled` in the title's colour. `customIcon` is drawn here for enabled
  // cards only.
  const text = (
    <>
      <Box sx={titleLineLook}>
        <Typography variant="h5" color={hasWarning ? "warning" : disabled ? "textPrimary" : "primary"}>
          {title}
        </Typography>
        {hasWarning && <FontIcon variant="popup-alert" color="warning" size="large" aria-label="Warning" />}
        <InfoMarker setting={setting} />
        <DisabledMarker setting={setting} />
      </Box>
      {isCard && !disabled && customIcon}
      {description && (
        <Typography component="div" variant="body2">
          {description}
        </Typography>
      )}
    </>
  );

  if (!isCard) {
    const background = hasWarning ? alpha(colors.accent.warning, 0.1) : undefined;
    return (
      <SettingRow setting={setting} background={background} align="center" contentClassName="SettingLink--contentWrapper">
        {text}
      </SettingRow>
    );
  }

  // `sx` is taken out to be merged: its entries come after the card's own look, so they win where
  // both set the same property.
  const { sx, ...outer } = outerProps(setting);
  // `minWidth: 0` lets the text column shrink below its content's width; otherwise a long word
  // could push it out of the card.
  return (
    <Box {...outer} sx={[{ ...raisedEdge, background: colors.gray.lightest }, ...sxList(sx)]}>
      <SettingCardLink setting={setting}>
        <Box className="SettingLink--cardContent" sx={{ display: "flex", alignItems: "flex-start", gap: sizes.normal, p: sizes.normal }}>
          {iconName && <FontIcon variant={iconName} size="x-large" color={cardGlyphColor(setting)} />}
          <Box sx={{ flexGrow: 1, minWidth: 0 }}>
            {text}
            {customContent}
          </Box>
        </Box>
      </SettingCardLink>
    </Box>
  );
}
