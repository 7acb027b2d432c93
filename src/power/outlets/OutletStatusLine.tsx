/*
 * Shows the state of an outlet in a line below its name: a tripped over-current protection first,
 * then "OFF", or the power it draws. The full form adds the current, and widens the warning from a
 * bare icon to a text with an explanation and, where an address is configured, a help link.
 */
import InfoOutlined from "@mui/icons-material/InfoOutlined";
import Button from "@mui/material/Button";
import IconButton from "@mui/material/IconButton";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { getEnvironmentValue } from "~/services/environment";
import { openExternal } from "~/services/phone/openExternal";
import { FontIcon } from "~/ui/icons/FontIcon";
import { Explanation } from "~/ui/text/Explanation";
import type { OutletView } from "./outlet";

export function OutletStatusLine({ outlet, isFull }: { outlet: OutletView; isFull: boolean }) {
  const { isOn, isOcpTriggered, currentText, powerText } = outlet;
  // Comes before the on/off check, so a tripped outlet shows the warning and not a plain "OFF".
  if (isOcpTriggered) return <OverCurrentWarning isFull={isFull} />;
  // An outlet that is on but has no power reading gets no line at all. One that is off goes on,
  // since "OFF" needs no reading.
  if (isOn && !powerText) return null;

  // With "0.5A" and "60W" the full card reads "0.5A | 60W" and the small one "60W". Without a
  // current the full card shows the power alone.
  const draw = isFull && currentText ? `${currentText} | ${powerText}` : powerText;
  // An outlet that is on but draws "0W" is dimmed in the same way as one that is off.
  return (
    <Typography variant="body2" sx={{ color: isOn && powerText !== "0W" ? "text.primary" : "text.secondary" }}>
      {isOn ? draw : "OFF"}
    </Typography>
  );
}

/**
 * Also used by the older `OutletFace`, which passes its own tooltip colour. Without one, the
 * tooltip keeps its default.
 */
export function OverCurrentWarning({ isFull, tooltipColor }: { isFull: boolean; tooltipColor?: string }) {
  // The small form has no text, so the icon itself carries the label for screen readers. In the
  // full form the words beside it do that.
  if (!isFull) {
    return (
      <div>
        <FontIcon variant="power-voltage-unsafe" color="danger" size="large" aria-label="Over-current protection has tripped" />
      </div>
    );
  }
  // Without a configured address the button is left out and the warning stands alone.
  const article = getEnvironmentValue("OVER_CURRENT_HELP_URL");
  return (
    <div>
      {/* On a phone a tap would fold the card, and the tooltip with it. */}
      <Stack direction="row" sx={{ alignItems: "center", gap: 0.5 }} onClick={(event) => event.stopPropagation()}>
        <FontIcon variant="power-voltage-unsafe" color="danger" size="large" />
        <Typography variant="body2" color="error">
          OCP TRIGGERED
        </Typography>
        <Explanation
          placement="top"
          slotProps={{ tooltip: { sx: { bgcolor: tooltipColor } } }}
          title="Current has exceeded the safe operating conditions for your outlet. For more information on troubleshooting, select Learn More."
        >
          <IconButton component="span" size="small">
            <InfoOutlined fontSize="small" />
          </IconButton>
        </Explanation>
      </Stack>
      {article && (
        <Button size="small" variant="text" onClick={() => openExternal(article)}>
          Learn More
        </Button>
      )}
    </div>
  );
}
