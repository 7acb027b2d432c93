/*
 * Checks that two queries for one device with different uuids keep separate answers, by rendering
 * both at once.
 */
import { screen } from "@testing-library/react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { useTemperatureSensorState } from "./temperature.slice";

const STATE = "GET /v1/voltaro/temperaturesensorstate";

function Actions({ uuid }: { uuid: string }) {
  const states = useTemperatureSensorState({ deviceId: "pdu-1", uuid }).currentData?.stateArray;
  return <p>{`${uuid}: ${states}`}</p>;
}

it("keeps the states of one unit's sensors apart", async () => {
  // The first state depends on the uuid. If the cache went by deviceId alone, both paragraphs
  // would show the same states and one of the two lookups would fail.
  service.intercept(STATE, ({ query }) => Response.json({ stateArray: [query.uuid === "rack", false] }));
  renderInApp(["rack", "attic"].map((uuid) => <Actions key={uuid} uuid={uuid} />));
  expect(await screen.findByText("rack: true,false")).toBeVisible();
  expect(await screen.findByText("attic: false,false")).toBeVisible();
  expect(service.requests(STATE)[0].query).toEqual({ deviceId: "pdu-1", uuid: "rack" });
});
