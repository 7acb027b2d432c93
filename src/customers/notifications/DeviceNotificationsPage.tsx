import { NotBuiltYet } from "~/ui/feedback/NotBuiltYet";

export function DeviceNotificationsPage() {
  return <NotBuiltYet title="Notifications" />;
}
