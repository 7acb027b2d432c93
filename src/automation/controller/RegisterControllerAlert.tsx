/*
 * Warns that a controller is not registered and links to the next step. With a project that step
 * is the registration page of this device; without one it is the page where a project is set up.
 * Both depend on the project type and on the ktOrrinUpgrades treatment.
 */
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FeatureFlag } from "~/services/flags/FeatureFlag";
import { useSplitTreatment } from "~/services/flags/useSplitTreatment";
import { encodeSegment } from "~/services/requests";
import { locationAddress } from "~/services/session/addresses";
import { AutomationProjectType, isOrrin, projectCategory, projectSetupPage } from "../projectTypes";
import { AlertLink, ProjectAlert } from "./ProjectAlert";

function registrationPage(deviceId: string, type: string, ktOrrinUpgrades: boolean) {
  const category = `categories/${projectCategory(type)}`;
  // Orrin always goes to automation_management, KT only under the treatment; otherwise KT gets
  // automation-project-settings followed by the id. The id is encoded because it must remain one
  // segment of the path.
  return isOrrin(type) || ktOrrinUpgrades
    ? `${category}/automation_management/${encodeSegment(deviceId)}/configuration_troubleshooting`
    : `${category}/automation-project-settings/${encodeSegment(deviceId)}`;
}

type Props = { hasProject: boolean; deviceType?: string };

/** For the page of a controller that lacks its certificate. In the inventory there is nowhere to lead to. */
export function RegisterControllerAlert({ hasProject, deviceType = AutomationProjectType.KT }: Props) {
  const { customerId, locationId, deviceId } = useDeviceMatch().params;
  const [ktOrrinUpgrades] = useSplitTreatment(FeatureFlag.ktOrrinUpgrades);
  const page = hasProject ? registrationPage(deviceId, deviceType, ktOrrinUpgrades) : projectSetupPage(deviceType, ktOrrinUpgrades);
  // All three ids are needed to build the address. If one is missing, the expression is falsy,
  // ProjectAlert drops the action and the warning stands alone.
  const action = customerId && locationId && deviceId && (
    <AlertLink to={locationAddress({ customerId, locationId }, page)}>{hasProject ? "Register Controller" : "Create Project"}</AlertLink>
  );

  return (
    <ProjectAlert
      severity="error"
      title={hasProject ? "This Automation Project is not registered." : "This Automation Project is not created and registered."}
      action={action}
    >
      Backup and Check-in will not be enabled until the system is registered.
    </ProjectAlert>
  );
}
