/*
 * Follows one stored record through changes and failing reads, with the test service refusing or
 * passing the requests. The notice must appear only after a successful change, and go away by its
 * button or by any later read that succeeds.
 */
import { act, screen, waitFor } from "@testing-library/react";
import { expect, it } from "vitest";
import { storedRecorderSettings } from "~/cameras/recorders/recorderSettings.slice";
import { send } from "~test/endpoints";

import { renderInApp } from "~test/render";
import { service } from "~test/service";

const READ = "GET /v1/oculin/recordersettings";

it("a record that was changed with success and could not be read again says so until it has been read", async () => {
  const { user } = renderInApp(null);
  const { change, read } = storedRecorderSettings("recorder-1");
  // The rejection is swallowed because the tests look only at the notice.
  const failing = () => act(() => read().catch(() => {}));
  service.refuse(READ, 503);
  await failing();
  // Nothing has been changed yet, so a failed read alone brings no notice.
  expect(screen.queryByRole("alert")).toBeNull();

  service.intercept(READ, (_request, pass) => pass());
  await act(() => change((fresh) => send("postOculinRecordersettingsV1", { deviceId: "recorder-1", ...fresh, overwriteHardDrive: false })));
  const stop = service.refuse(READ, 503);
  await failing();
  await failing();
  // Two reads failed after the change, but they share one notice.
  expect(await screen.findAllByRole("alert")).toHaveLength(1);

  stop();
  const count = service.requests(READ).length;
  await user.click(screen.getByText("Reload"));
  await waitFor(() => expect(screen.queryByRole("alert")).toBeNull());
  // The count taken before the click shows that the button causes exactly one more read.
  expect(service.requests(READ)).toHaveLength(count + 1);

  await act(() => change((fresh) => send("postOculinRecordersettingsV1", { deviceId: "recorder-1", ...fresh, overwriteHardDrive: true })));
  const mend = service.refuse(READ, 503);
  await failing();
  await screen.findByRole("alert");
  mend();
  // This time the record is read without the button, and the notice must close all the same.
  await act(read);
  await waitFor(() => expect(screen.queryByRole("alert")).toBeNull());
});
