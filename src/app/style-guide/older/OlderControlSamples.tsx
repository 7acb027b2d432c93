/*
 * Shows the older buttons, menus, progress indicators, tabs and text styles next to each other.
 * Where a control has several looks, a list of prop values is mapped to one element for each, and
 * the value often serves as key and visible label too. The component holds no state, so whatever
 * changes on a press is handled by the controls themselves.
 */
import Box from "@mui/material/Box";
import { Filter, FilterOption } from "~/ui/menus/Filter";
import { Menu } from "~/ui/menus/Menu";
import { MenuItem } from "~/ui/menus/MenuItem";
import { IconButton } from "~/ui/older/IconButton";
import { LegacyButton } from "~/ui/older/LegacyButton";
import { LegacyProgress } from "~/ui/older/LegacyProgress";
import { Ripple } from "~/ui/older/Ripple";
import { Type } from "~/ui/older/Type";
import { LegacyTab } from "~/ui/older/tabs/LegacyTab";
import { LegacyTabs } from "~/ui/older/tabs/LegacyTabs";
import { Pane, Row, Sample, Section } from "../Section";
import { options } from "../sampleRecords";

/**
 * Each name is both the color passed to a button and the text on it. Without as const the entries
 * would widen to string, and the exact names would be lost to type checking.
 */
const colors = ["primary", "secondary", "success", "warning", "danger"] as const;

export function OlderControlSamples() {
  // Three variants in three states, normal, disabled and loading, make nine buttons, and the
  // colors add five small ones below. The icon buttons have no text, so aria-label gives them a
  // name for screen readers. The filter's starting choice, "Option 1", is written out and not read
  // from the options, so it has to be kept in step with them by hand. Both tab sets use the same
  // two paths and differ only in highlightStyle. The Ripple is placed in a Pane beside the text,
  // which gives it an area to belong to.
  return (
    <Section title="Controls" folders="legacy, legacy-tabs, menus">
      <Sample of="LegacyButton">
        {(["flat", "outlined", "text"] as const).map((variant) => (
          <Row key={variant}>
            <LegacyButton variant={variant}>{variant}</LegacyButton>
            <LegacyButton variant={variant} disabled>
              Disabled
            </LegacyButton>
            <LegacyButton variant={variant} isLoading>
              Loading
            </LegacyButton>
          </Row>
        ))}
        <Row>
          {colors.map((color) => (
            <LegacyButton key={color} color={color} size="small" noMinWidth>
              {color}
            </LegacyButton>
          ))}
        </Row>
      </Sample>
      <Sample of="IconButton, Menu, MenuItem, Filter">
        <Row>
          <IconButton iconVariant="cog" aria-label="Settings" />
          <IconButton iconVariant="cog" aria-label="Settings" disabled />
          <Menu>
            <MenuItem icon="cog" label="Entry" />
            <MenuItem icon="close" label="Danger" color="danger" />
            <MenuItem icon="cog" label="Disabled" disabled />
          </Menu>
          <Filter defaultSelection="Option 1">
            {options.map(({ label, value }) => (
              <FilterOption key={value} label={label} value={value} />
            ))}
          </Filter>
        </Row>
      </Sample>
      <Sample of="LegacyProgress">
        <Row>
          <LegacyProgress variant="circular" />
          <LegacyProgress variant="dots" />
        </Row>
        <LegacyProgress variant="horizontal" />
      </Sample>
      <Sample of="LegacyTabs, LegacyTab">
        {(["underline", "background"] as const).map((highlightStyle) => (
          <LegacyTabs key={highlightStyle} highlightStyle={highlightStyle} shouldPreserveContent>
            <LegacyTab label="First" path="/style-guide/older/first" />
            <LegacyTab label="Second" path="/style-guide/older/second" />
          </LegacyTabs>
        ))}
      </Sample>
      <Sample of="Ripple">
        <Pane>
          <Box sx={{ p: 3 }}>Press here</Box>
          <Ripple contained />
        </Pane>
      </Sample>
      <Sample of="Type">
        <Row>
          {["h1", "h2", "h3", "body", "label"].map((variant) => (
            <Type key={variant} variant={variant}>
              {variant}
            </Type>
          ))}
        </Row>
      </Sample>
    </Section>
  );
}
