import { use } from "react";
import { UserDetailsContext } from "./UserDetailsContext";

/** Whether the signed-in user would not hear of a "Limited Device Event". */
export function useAreNotificationsDisabled() {
  const user = use(UserDetailsContext);
  return { areNotificationsDisabled: !(user?.notificationsEnabled && user.deviceDegraded) };
}
