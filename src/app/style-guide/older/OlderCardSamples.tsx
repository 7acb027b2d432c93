/*
 * Shows the older cards and the rows used for settings, all with fixed content and without state
 * or handlers. Components that belong together share a sample, so that their looks can be compared
 * under the same texts. Variants are shown by repeating a component and changing one prop.
 */
import { CardBox } from "~/ui/cards/CardBox";
import { Card } from "~/ui/older/Card";
import { CardHeader } from "~/ui/older/CardHeader";
import { Data } from "~/ui/older/Data";
import { LegacyDetailCard } from "~/ui/older/LegacyDetailCard";
import { LegacyGrid } from "~/ui/older/LegacyGrid";
import { LinkCard } from "~/ui/older/LinkCard";
import { LinkCardv2 } from "~/ui/older/LinkCardv2";
import { SettingLink } from "~/ui/setting-rows/SettingLink";
import { SettingLinkWithIcon } from "~/ui/setting-rows/SettingLinkWithIcon";
import { ToggleCard } from "~/ui/setting-rows/ToggleCard";
import { Sample, Section } from "../Section";

/**
 * Spread into the card header and the setting rows, so one change here reaches all of them. A prop
 * written after the spread would override the shared one.
 */
const texts = { title: "Title", description: "Description" };

export function OlderCardSamples() {
  // The first detail card leaves out variant and so shows the default beside info and danger. The
  // second SettingLink is disabled and has a tooltip for the reason in place of a linkTo. Two Data
  // entries in a grid of two columns fill a single row.
  return (
    <Section title="Cards and Rows" folders="legacy, cards, setting-rows">
      <Sample of="Card, CardHeader, LegacyGrid, Data">
        <Card>
          <CardHeader icon="cog" {...texts} />
          <LegacyGrid column={2}>
            <Data label="Model">SW-24</Data>
            <Data label="Firmware">1.4.2</Data>
          </LegacyGrid>
        </Card>
      </Sample>
      <Sample of="LinkCard, LinkCardv2">
        <LinkCard linkTo="#link">Link</LinkCard>
        <LinkCardv2 linkTo="#link">Link</LinkCardv2>
      </Sample>
      <Sample of="CardBox, LegacyDetailCard">
        <CardBox>
          <LegacyDetailCard icon="cog" title="Title" value="Value" />
          <LegacyDetailCard icon="cog" title="Title" value="Value" variant="info" />
          <LegacyDetailCard icon="cog" title="Title" value="Value" variant="danger" />
        </CardBox>
      </Sample>
      <Sample of="SettingLink, SettingLinkWithIcon, ToggleCard">
        <SettingLink {...texts} linkTo="#link" tooltip="Tooltip" />
        <SettingLink {...texts} disabled disabledTooltip="Why it is disabled" />
        <SettingLinkWithIcon {...texts} linkTo="#link" />
        <ToggleCard {...texts} />
      </Sample>
    </Section>
  );
}
