/*
 * Draws a card that links to the device's triggers page.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";

export default function TriggersLinkWidget() {
  return <LinkWidget connected title="Triggers" description="Choose what each 12V trigger follows" linkTo="triggers" />;
}
