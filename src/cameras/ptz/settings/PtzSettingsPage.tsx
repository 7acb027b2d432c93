/*
 * Lays out the PTZ settings as tabs that each have a path of their own, with the presets as the
 * default. The page hands no props to the tabs, so each has to find the device and its data by
 * itself.
 */
import { PageBase } from "~/ui/page/PageBase";
import { DeviceRouteTab, DeviceRouteTabs } from "~/ui/tabs/DeviceRouteTabs";
import { PtzGroupTab } from "./PtzGroupTab";
import { PtzHomePositionTab } from "./PtzHomePositionTab";
import { PtzPatrolTab } from "./PtzPatrolTab";
import { PtzPresetTab } from "./PtzPresetTab";
import { PtzTaskTab } from "./PtzTaskTab";
import { PtzTraceTab } from "./PtzTraceTab";

/**
 * `defaultTab` has to equal the `to` of one of the tabs, so renaming the preset path means
 * changing both.
 */
export function PtzSettingsPage() {
  return (
    <PageBase noDivider page="ptz-settings" title="PTZ Settings">
      <DeviceRouteTabs defaultTab="/preset" replace>
        <DeviceRouteTab to="/preset" label="Preset">
          <PtzPresetTab />
        </DeviceRouteTab>
        <DeviceRouteTab to="/trace" label="Trace">
          <PtzTraceTab />
        </DeviceRouteTab>
        <DeviceRouteTab to="/group" label="Group">
          <PtzGroupTab />
        </DeviceRouteTab>
        <DeviceRouteTab to="/patrol" label="Patrol">
          <PtzPatrolTab />
        </DeviceRouteTab>
        <DeviceRouteTab to="/task" label="Task">
          <PtzTaskTab />
        </DeviceRouteTab>
        <DeviceRouteTab to="/home" label="Home Position">
          <PtzHomePositionTab />
        </DeviceRouteTab>
      </DeviceRouteTabs>
    </PageBase>
  );
}
