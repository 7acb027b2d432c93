/*
 * Draws the form controls shared by the UPS settings pages: the alarm switch, the voltage range
 * cards and one priority select per outlet. Nothing here reads or writes the unit. The controls
 * are tied to the surrounding form by field name, so a page must supply default values under the
 * same names: upsAlarmEnabled, voltageRange and outlets. The range cards and the outlet rows are
 * also used singly by pages that edit just one of these.
 */
import Box from "@mui/material/Box";
import Divider from "@mui/material/Divider";
import Stack from "@mui/material/Stack";
import Typography from "@mui/material/Typography";
import { ConfigurationToggle } from "~/device-page/cards/ConfigurationToggle";
import { dividerBorder } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { SelectCard } from "~/ui/fields/select-cards/SelectCard";
import { SelectCardGroup } from "~/ui/fields/select-cards/SelectCardGroup";
import { FormField } from "~/ui/form/FormField";
import { isVoltageRange, upsPriorityOptions } from "../upsConfig.slice";
import type { OutletPriorityRow, UpsSettingsValues } from "./upsSettings";

/** The three cards of a form that starts from `stored`. */
export function UpsSettingsFields({ stored, v2 = false }: { stored: UpsSettingsValues; v2?: boolean }) {
  // The stored range, not the one being chosen, decides whether the range card appears, so it
  // can't vanish during editing.
  const { connectionState } = useDevice();
  const card = { connectionState, v2, sx: dividerBorder };
  return (
    <Stack spacing={3}>
      <ConfigurationToggle
        {...card}
        title="UPS Alarm on Power Loss"
        action={<FormField type="switch" name="upsAlarmEnabled" aria-label="UPS Alarm on Power Loss" />}
      />
      {isVoltageRange(stored.voltageRange) && (
        <ConfigurationToggle {...card} title="Voltage Range Settings">
          <VoltageRangeCards />
        </ConfigurationToggle>
      )}
      <ConfigurationToggle {...card} title="Outlets">
        <OutletUpsPriorityRow outlets={stored.outlets} selectWidth={v2 ? undefined : 180} />
      </ConfigurationToggle>
    </Stack>
  );
}

/**
 * The values are what the form submits and what is sent to the unit; the titles and texts are for
 * display only.
 */
const voltageRanges = [
  { value: "N", title: "Normal Range", text: "For use when input voltage and frequency is consistent and reliable." },
  { value: "W", title: "Wide Range", text: "For use when input voltage or frequency may fluctuate." },
  { value: "G", title: "Generator Range", text: "For optimal performance in generator and off-grid power environments." },
];

/**
 * Needs a surrounding form with a voltageRange field. As the group is required, a form that starts
 * without a matching value needs a choice first.
 */
export function VoltageRangeCards() {
  return (
    <SelectCardGroup required selectType="radio" name="voltageRange">
      {voltageRanges.map(({ value, title, text }) => (
        <SelectCard
          key={value}
          id={`voltage-range-settings-${value}`}
          value={value}
          title={title}
          GridItemProps={{ size: { xs: 12, md: 4 } }}
        >
          {text}
        </SelectCard>
      ))}
    </SelectCardGroup>
  );
}

const rowLayout = { display: "flex", alignItems: "center", justifyContent: "space-between", gap: 3 };

/**
 * Fields are bound by position, not by outlet number: outlet 6 at index 5 edits
 * outlets[5].disconnectOption. The list must therefore be in the same order as the form's default
 * outlets. A name is shown only if it adds something, so an outlet 6 named "Outlet 6" gets a
 * single line.
 */
export function OutletUpsPriorityRow({ outlets, selectWidth = 200 }: { outlets: OutletPriorityRow[]; selectWidth?: number }) {
  return (
    <Stack spacing={3} divider={<Divider />}>
      {outlets.map(({ number, name }, index) => (
        <Box key={`ups-outlet-row-${number}`} role="group" aria-label={`Outlet ${number}`} sx={rowLayout}>
          <Box sx={{ minWidth: 0, overflowWrap: "anywhere" }}>
            <Typography sx={{ fontWeight: "medium" }}>Outlet {number}</Typography>
            {name && name !== `Outlet ${number}` && <Typography color="textSecondary">{name}</Typography>}
          </Box>
          <FormField
            type="select"
            size="small"
            name={`outlets[${index}].disconnectOption`}
            label="UPS Priority"
            options={upsPriorityOptions}
            sx={{ flexShrink: 0, width: selectWidth, "& .MuiSelect-select": { fontSize: "0.875rem" } }}
          />
        </Box>
      ))}
    </Stack>
  );
}
