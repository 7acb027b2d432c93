/*
 * Adds a fisheye field to the FamilyFields of device details.
 */
import "~/services/devices/deviceDetails";

declare module "~/services/devices/deviceDetails" {
  interface FamilyFields {
    fisheyeInstallationMethod: string;
  }
}
