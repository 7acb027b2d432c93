/*
 * Edits only the outlets' UPS priorities, leaving the alarm and voltage range as the unit holds
 * them. The list is read from the UPS configuration, and the same loaded list serves as the form's
 * defaults and as the baseline when saving. The page is left only after a write that succeeded.
 */
import { dividerBorder, WidgetSurface } from "~/device-page/cards/WidgetSurface";
import { useDevice } from "~/device-page/DeviceContext";
import { useDeviceMatch } from "~/device-page/useDeviceMatch";
import { FormActions } from "~/ui/form/FormActions";
import { FormV2 } from "~/ui/form/FormV2";
import { SettingsPage } from "~/ui/writes/SettingsPage";
import { useCommand } from "~/ui/writes/useCommand";
import { storedUpsConfig, type UpsConfig } from "../upsConfig.slice";
import { OutletUpsPriorityRow } from "./UpsSettingsFields";
import { useUpsWrites } from "./useUpsWrites";

type Values = Pick<UpsConfig, "outlets">;

export function OutletUpsPrioritySettingsPage() {
  const { deviceId } = useDevice();
  const { url } = useDeviceMatch();
  const { writeConfig } = useUpsWrites();
  const command = useCommand();

  async function read(): Promise<Values> {
    const { outlets } = await storedUpsConfig(deviceId).read();
    // An empty list counts as a failed read, so the failure text appears instead of a form without
    // rows.
    if (!outlets.length) throw new Error("The unit has listed no outlets.");
    return { outlets };
  }

  const save = ({ outlets }: Values, loaded: Values) =>
    command.run({
      // Comparing with the loaded list means only rows the user changed replace the unit's current
      // priorities. No range is passed, so the fresh configuration keeps its own.
      send: () => writeConfig({ outlets }, loaded),
      success: "Outlet UPS Priority Settings updated",
      failure: "Unable to update Outlet UPS Priority Settings. Please try again.",
    });

  return (
    <SettingsPage
      title="Outlet UPS Priority Settings"
      backTo={`${url}/configure`}
      read={read}
      failureText="Could not read outlet UPS preferences at this moment. Please try again later."
    >
      {(stored, leave) => (
        <FormV2 defaultValues={stored} onSuccess={async (values) => (await save(values, stored)) && leave()}>
          <WidgetSurface v2 sx={dividerBorder}>
            <OutletUpsPriorityRow outlets={stored.outlets} />
          </WidgetSurface>
          <FormActions rightAligned isButtonEnabled onCancel={leave} />
        </FormV2>
      )}
    </SettingsPage>
  );
}
