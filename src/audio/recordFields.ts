/*
 * Merges five numeric fields into the `FamilyFields` interface of the device details module.
 */
import "~/services/devices/deviceDetails";

declare module "~/services/devices/deviceDetails" {
  interface FamilyFields {
    dorvikChannels: number;
    dorvikLocalInputs: number;
    dorvikSubChannels: number;
    dorvikRxCount: number;
    dorvikTxCount: number;
  }
}
