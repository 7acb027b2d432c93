/*
 * Checks which controller the provider picks, by rendering a small consumer that prints the id
 * from the context once loading has ended. Both cases get the same two controllers and differ only
 * in the account's answer.
 */
import { screen } from "@testing-library/react";
import { use } from "react";
import { expect, it } from "vitest";
import { renderInApp } from "~test/render";
import { service } from "~test/service";
import { PrimaryControllerContext, PrimaryControllerProvider } from "./PrimaryControllerProvider";

function Primary() {
  const { primaryControllerDeviceId, isLoading } = use(PrimaryControllerContext);
  return isLoading ? null : <p>{primaryControllerDeviceId}</p>;
}

it.each([
  { account: { controllerId: "named" }, primary: "named" },
  { account: undefined, primary: "registered" },
])("takes the $primary controller for the account $account", async ({ account, primary }) => {
  // The unregistered controller comes first, so the second case fails if the provider takes any
  // controller with a project.
  const items = [
    { deviceId: "unregistered", hasProject: true },
    { deviceId: "registered", hasProject: true, registered: true },
  ];
  service.answer("GET /v2/accounts/automation", { account });
  service.answer("GET /v1/automation/controllers", { items });
  renderInApp(
    <PrimaryControllerProvider locationId="pier-7">
      <Primary />
    </PrimaryControllerProvider>,
  );
  expect(await screen.findByText(primary)).toBeVisible();
});
