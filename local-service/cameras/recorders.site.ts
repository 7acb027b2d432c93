/*
 * Fills the world with one customer, one location and the devices there. The cameras are added at
 * the same location as the recorders, which is where `recorderOf` looks for cameras to link.
 */
import { seeder } from "../seed/customerBook";
import type { World } from "../world";
import { sampleCamera } from "./cameraModels";

/** The customer "stoneworks": recorders of every size, an older bridge, and cameras in every state. */
export default function addRecorderSite(world: World) {
  const add = seeder(world);
  const site = add.location(add.customer("stoneworks", { businessName: "Slate Hill Stoneworks" }), "stoneworks-pit", "Pit");

  const plain = (name: string) => sampleCamera(name, "OC-520-DOME");
  for (const name of ["Gate", "Crusher", "Office", "Ramp"]) add.device(site, "camera", `pit-${name.toLowerCase()}`, plain(name));
  // The overrides follow the spread so that they win. Without activation users a camera is not
  // linked to a recorder at first, but is still listed among those it can find.
  add.device(site, "camera", "pit-scale", { ...plain("Scale"), hasActivationUsers: false });
  add.device(site, "camera", "pit-shed", { ...plain("Shed"), hasActivationUsers: false, firmware: "4.2.1", hasFirmwareUpdate: true });
  add.device(site, "camera", "pit-pond", { ...plain("Pond"), connectionState: "STATE4" });

  // The ending gives 8 channels with three cameras linked. The models ending in 40 start with 20.
  add.device(site, "recorder", "small-recorder", { name: "Office recorder", model: "OC-820-NVR-8" });
  add.device(site, "recorder", "large-recorder", { name: "Pit recorder", model: "OC-820-NVR-40" });
  add.device(site, "recorder", "outdated-recorder", {
    name: "Spare recorder",
    model: "OC-820-NVR-40",
    firmware: "4.2.1",
    hasFirmwareUpdate: true,
  });
  add.device(site, "camera-bridge", "older-bridge", { name: "Gate bridge", platform: "R60" });
}
