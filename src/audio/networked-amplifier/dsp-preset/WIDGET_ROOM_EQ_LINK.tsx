/*
 * Shows the card that links to the Room EQ page.
 */
import { LinkWidget } from "~/device-page/cards/LinkWidget";

export default function RoomEqLinkWidget() {
  return <LinkWidget connected title="Room EQ" description="Description of Room EQ widget" linkTo="room-eq" />;
}
