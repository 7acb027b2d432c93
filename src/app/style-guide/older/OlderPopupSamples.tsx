/*
 * Shows the older dialogs, snackbars, tooltips, popover and fade, with something to set each one
 * off. Snackbars go straight to the queue taken from context, one button per colour. The popover
 * and the fade are driven by two booleans kept here, which the switches beside them change.
 */
import Typography from "@mui/material/Typography";
import { use, useState } from "react";
import { Fade } from "~/ui/older/fields/Fade";
import { LegacySwitch } from "~/ui/older/fields/LegacySwitch";
import { LegacyTooltip } from "~/ui/older/fields/LegacyTooltip";
import { Popover } from "~/ui/older/fields/Popover";
import { TooltipGlyph } from "~/ui/older/fields/TooltipGlyph";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { SnackbarQueueContext } from "~/ui/snackbar/SnackbarQueueProvider";
import { DialogSamples } from "../DialogSamples";
import { Row, Sample, Section } from "../Section";

/**
 * Kept as literals so that one entry can serve as the button's color and as the color of the
 * queued message.
 */
const colors = ["info", "success", "warning", "danger"] as const;

export function OlderPopupSamples() {
  const { enqueue } = use(SnackbarQueueContext);
  // Must agree with its switch, which is given no default and so starts off. The switch reports
  // changes but does not take its position from here.
  const [isPopoverShown, setIsPopoverShown] = useState(false);
  // Starts true to match the defaultChecked of its switch; with unequal starting values the two
  // would disagree until the first click.
  const [isFadedIn, setIsFadedIn] = useState(true);
  return (
    <Section title="Dialogs and Pop-ups" folders="dialogs, snackbar, legacy-fields">
      <DialogSamples set="older" />
      <Sample of="SnackbarQueueContext">
        <Row>
          {colors.map((color) => (
            <LegacyButton key={color} color={color} size="small" noMinWidth onClick={() => enqueue({ content: "Message", color })}>
              {color}
            </LegacyButton>
          ))}
        </Row>
      </Sample>
      <Sample of="TooltipGlyph, LegacyTooltip">
        <Row>
          <TooltipGlyph variant="popup-alert" content="Tooltip" />
          <LegacyTooltip content="Tooltip">
            <LegacyButton variant="outlined">With a tooltip</LegacyButton>
          </LegacyTooltip>
        </Row>
      </Sample>
      <Sample of="Popover">
        <Popover isBlock width={200} isVisible={isPopoverShown} content={<Typography sx={{ p: 3 }}>Content</Typography>}>
          <LegacySwitch label="Popover shown" onChange={setIsPopoverShown} />
        </Popover>
      </Sample>
      <Sample of="Fade">
        <Row>
          <LegacySwitch label="Faded in" defaultChecked onChange={setIsFadedIn} />
          <Fade in={isFadedIn}>
            <Typography>Content</Typography>
          </Fade>
        </Row>
      </Sample>
    </Section>
  );
}
