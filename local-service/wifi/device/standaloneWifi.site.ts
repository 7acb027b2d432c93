import { seeder } from "../../seed/customerBook";
import { activitiesAndNotes, configureTab, detailsCard, detailsTab } from "../../widgetNodes";
import type { World } from "../../world";
import { brevikNetworksNode } from "./wirelessNodes";

/** The devices with networks of their own that Pier 7 lacks: a QV-110 router hub, a repeater and a Brevik of the LA series. */
export default function addStandaloneWifi(world: World) {
  const add = seeder(world);
  const mill = add.location(add.customer("tidemill", { businessName: "Tidemill Bakery" }), "mill", "Mill");
  add.device(mill, "router", "mill-hub", { name: "Bakery router", model: "QV-110-RT" });
  add.device(mill, "access-point", "mill-repeater", { name: "Yard repeater", isRepeater: true, isSsidManagementCapable: false });
  add.device(mill, "brevik-access-point", "mill-brevik", {
    name: "Shop access point",
    model: "BRV-LA-1510",
    wifiFamily: "LA",
    widgets: [detailsTab(detailsCard("/v1/wap/status")), configureTab(brevikNetworksNode("/v1/brevik/lanetworks")), ...activitiesAndNotes],
  });
}
