export { DeviceActivitiesList as default } from "./DeviceActivitiesList";
