/*
 * Offers the Multi-WAN switch and lists the WAN ports that go with it. Both share the form's
 * `multiWanEnabledUI` and `wanPorts`: the switch adds a second port to the values, and the list
 * watches them and draws it. With the switch off, only the fields of WAN 1 are shown, without a
 * card around them.
 */
import ErrorOutlinedIcon from "@mui/icons-material/ErrorOutlined";
import ExpandMoreIcon from "@mui/icons-material/ExpandMore";
import Accordion from "@mui/material/Accordion";
import AccordionDetails from "@mui/material/AccordionDetails";
import AccordionSummary from "@mui/material/AccordionSummary";
import Card from "@mui/material/Card";
import Typography from "@mui/material/Typography";
import { useFormContext, useFormState, useWatch } from "react-hook-form";
import { FormField } from "~/ui/form/FormField";
import { WanFields } from "./WanFields";
import { newSecondWan, type RouterWanSettings, type WanSettingsValues } from "./wanSettings";

export function MultiWanSwitch() {
  const { getValues, setValue } = useFormContext<WanSettingsValues>();

  function addSecondWan(isOn: unknown) {
    const wans = getValues("wanPorts");
    // A second WAN is made only when there is just one. Switching off leaves it in the form
    // values, so switching on again brings back what was typed instead of a new entry.
    if (isOn && wans.length === 1) setValue("wanPorts.1", newSecondWan(wans[0]));
  }

  return (
    <div>
      <FormField type="switch" name="multiWanEnabledUI" label="Multi-WAN" onValueChange={addSecondWan} />
      <Typography variant="body2" color="textSecondary">
        Enabling Multi-WAN configures the combo port as a WAN port.
        <br />
        Disabling Multi-WAN configures the combo port as a LAN port.
      </Typography>
    </div>
  );
}

type Props = { settings: RouterWanSettings; setIsOptionsOpen(position: number): void };

export function WanPortsList({ settings, setIsOptionsOpen }: Props) {
  const { control } = useFormContext<WanSettingsValues>();
  const [isMultiWan, wans] = useWatch({ control, name: ["multiWanEnabledUI", "wanPorts"] });
  // The errors are needed here because a folded panel hides its fields; the icon in its heading
  // tells which WAN to open.
  const { errors } = useFormState({ control });
  const shared = { options: settings.advancedWan ?? {}, setIsOptionsOpen };
  if (!isMultiWan) return <WanFields wanNumber={1} {...shared} />;

  return wans.map((_wan, position) => {
    const wanNumber = position + 1;
    // A WAN beyond the stored ones was added in this form. With one stored, position 1 is new: its
    // panel starts open, and its DHCP options stay disabled until the router has the port.
    const isNew = position >= settings.wanPorts.length;
    return (
      <Card key={wanNumber} variant="outlined">
        <Accordion defaultExpanded={isNew} elevation={0} disableGutters slots={{ heading: "h2" }}>
          <AccordionSummary id={`panel${wanNumber}a-header`} aria-controls={`panel${wanNumber}a-content`} expandIcon={<ExpandMoreIcon />}>
            <Typography component="span" variant="h3">
              WAN {wanNumber}
            </Typography>
            {errors.wanPorts?.[position] && (
              <ErrorOutlinedIcon color="error" titleAccess="Has an invalid field" sx={{ ml: 2, alignSelf: "center" }} />
            )}
          </AccordionSummary>
          <AccordionDetails sx={{ p: 3 }}>
            <WanFields wanNumber={wanNumber} disableDHCPOptions={isNew} {...shared} />
          </AccordionDetails>
        </Accordion>
      </Card>
    );
  });
}
