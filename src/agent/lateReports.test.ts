import { expect, it } from "vitest";
import { storedDeviceDetails } from "~/device-page/record/storedDeviceDetails";
import "~/services/slices/protocolData.slice";
import { storedAgentPorts } from "~/services/slices/portScanSettings.slice";
import { send } from "~test/endpoints";
import { changeTwice, including, lateCase, losesNothing } from "~test/lateReports";
import { changeDevice } from "~test/service";

it.each([
  lateCase({
    deviceId: "hub-1",
    stored: storedAgentPorts,
    write: "putHubPortscansettingsV1",
    body: ({ ports }, time) => ({ ports: time === 1 ? ports.slice(1) : [...ports, { desc: "Stream", port: 8080, protocol: "HTTP" }] }),
    held: { ports: [{ port: 23 }, { port: 80 }, { port: 443 }, { port: 8080 }] },
  }),
])("$write, twice in a row, loses nothing", losesNothing);

it("the agent's properties of a device keep what isn't sent", async () => {
  const entry = (property: string, value: string) => ({ protocol: "HTTP", property, value });
  changeDevice("discovered-1", { persistData: [entry("Password", "old-one"), entry("Port", "80")] });
  const { shown, held } = await changeTwice(storedDeviceDetails("discovered-1"), (_fresh, time) =>
    send("putHubPersistdataV1", {
      hubDeviceId: "hub-1",
      targetDeviceId: "discovered-1",
      persistData: [time === 1 ? entry("Password", "new-one") : entry("Path", "/")],
    }),
  );
  expect(shown.persistData).toEqual(held.persistData);
  expect(held.persistData).toEqual(including(entry("Password", "new-one"), entry("Port", "80"), entry("Path", "/")));
});
