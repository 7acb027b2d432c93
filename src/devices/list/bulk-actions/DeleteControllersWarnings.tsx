/*
 * Works out the one concern that a deletion raises for the automation project, and shows its text
 * as a warning. The delete dialog also uses the result to block the deletion when the primary
 * controller is not registered.
 */
import { type AutomationController, isInRoom } from "~/automation/project/controllerRows";
import { isOnline } from "~/services/devices/ConnectionState";
import type { DeviceListItem } from "~/services/devices/DeviceListItem";
import { AlertBanner } from "~/ui/feedback/AlertBanner";

const warnings = {
  primaryDisconnected:
    "The primary controller is not connected. Deleting the primary controller while disconnected may cause issues if its added to a project in the future, do you wish to continue?",
  secondaries: "Deleting secondary controllers will modify how the system operates, do you wish to continue?",
  primaryUnregistered: "This action is disabled because the primary controller in this project is not registered.",
};

type Concern = keyof typeof warnings | undefined;

/** What deleting these devices would mean for the location's automation project. */
export function controllerConcern(devices: DeviceListItem[], controllers: AutomationController[]): Concern {
  // The first controller with a project counts as the primary one. Without any, there is nothing
  // to warn about.
  const primary = controllers.find(({ hasProject }) => hasProject);
  if (!primary) return undefined;
  // Gives the selected list item itself, because its connection state is needed below.
  const selected = (controller: AutomationController) => devices.find(({ deviceId }) => deviceId === controller.deviceId);

  // The primary is judged first: once it is selected, only its connection matters and the
  // secondaries are not looked at.
  const selectedPrimary = selected(primary);
  if (selectedPrimary) return isOnline(selectedPrimary.connectionState) ? undefined : "primaryDisconnected";

  // Deleting one of these while the primary stays gives "secondaries" if the primary is
  // registered, and "primaryUnregistered" if not.
  const secondaries = controllers.filter((controller) => controller.deviceId !== primary.deviceId && isInRoom(controller));
  // The service takes a controller out of a project through the project's registration.
  if (!primary.registered && secondaries.some(selected)) return "primaryUnregistered";
  return secondaries.length > 0 && controllers.some(selected) ? "secondaries" : undefined;
}

export function DeleteControllersWarnings({ concern }: { concern: Concern }) {
  return concern && <AlertBanner variant="warning" content={warnings[concern]} />;
}
