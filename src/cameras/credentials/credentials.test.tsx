import { screen } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { store } from "~/services/store";
import { findCard, openCamera, storedCamera } from "~test/cameras";
import { service } from "~test/service";

const RESEND = "POST /v1/oculin/activationusersrecreate";

it("masks, copies and resends the ONVIF account, and keeps its password out of the cache", async () => {
  const { user } = openCamera("camera-1/credentials/camera");
  const onvif = await findCard("ONVIF");
  // Taken from the stored camera, so the checks on the cache and the clipboard compare with the
  // password that the service really holds.
  const password = storedCamera("camera-1").credentials.supportOnvifPassword;
  expect(screen.getByRole("heading", { name: "Camera Credentials" })).toBeVisible();
  expect(onvif.getByLabelText("Password")).toHaveAttribute("type", "password");
  // Searches the whole state as text, so the password would be found under any key.
  expect(JSON.stringify(store.getState())).not.toContain(password);

  // The buttons come in page order: name first, then password.
  const [copyName, copyPassword] = onvif.getAllByLabelText("Copy to clipboard");
  await user.click(copyName);
  await screen.findByText("Username is copied");
  expect(await navigator.clipboard.readText()).toBe("SystemConnect");
  await user.click(copyPassword);
  expect(await navigator.clipboard.readText()).toBe(password);

  await user.dblClick(onvif.getByLabelText("Set credentials to device"));
  await screen.findByText("ONVIF credentials set to device");
  // The exact list proves two things: the double click led to a single request, and it carried the
  // longer name although the shorter one was copied.
  expect(service.bodies(RESEND)).toEqual([{ deviceId: "camera-1", locationId: "pier-7", username: "SystemConnectONVIF" }]);
});

it("offers nothing to copy or resend of an account that the device lacks", async () => {
  // Only the administrator's fields are answered, so the ONVIF row renders with nothing in it.
  service.answer("GET /v1/oculin/exposecredentials", { supportAdminUsername: "admin", supportAdminPassword: "a" });
  openCamera("camera-1/credentials/camera");
  expect((await findCard("Support Administrator")).getByLabelText("Set credentials to device")).toBeVisible();
  const onvif = await findCard("ONVIF");
  // `queryAll` gives an empty list where `getAll` would throw.
  expect([...onvif.queryAllByLabelText("Copy to clipboard"), ...onvif.queryAllByLabelText("Set credentials to device")]).toEqual([]);
});

it("tells of a failed read, copy and resend", async () => {
  // The returned function ends the refusal. It has to be called before "Reload" is pressed, or the
  // rows never appear.
  const mend = service.refuse("GET /v1/oculin/exposecredentials");
  service.refuse(RESEND);
  const { user } = openCamera("recorder-1/credentials/nvr");
  await screen.findByText("Unable to retrieve credentials");
  expect(screen.getByRole("heading", { name: "NVR Credentials" })).toBeVisible();
  expect(screen.getByText("Username and password for setting up automation systems")).toBeVisible();
  mend();
  await user.click(screen.getByRole("button", { name: "Reload" }));

  const admin = await findCard("Support Administrator");
  vi.spyOn(navigator.clipboard, "writeText").mockRejectedValue(new Error("denied"));
  // Index 1 is the password's button, after the name's.
  await user.click(admin.getAllByLabelText("Copy to clipboard")[1]);
  await screen.findByText("The clipboard is not available");
  await user.click(admin.getByLabelText("Set credentials to device"));
  await screen.findByText("Error setting credentials to device");
});
