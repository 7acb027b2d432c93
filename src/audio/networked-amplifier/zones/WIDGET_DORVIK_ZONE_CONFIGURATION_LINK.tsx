/*
 * Shows a link card that leads to the zone configuration page.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";

export default function ZoneConfigurationLinkWidget() {
  return <LinkWidget connected title="Zone Configuration" description="Create, edit and delete zones" linkTo="zone-configuration" />;
}
