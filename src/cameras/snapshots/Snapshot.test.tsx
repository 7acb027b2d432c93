/*
 * Tests `Snapshot` together with `useSnapshot`: permission, the failure texts, the wait for a late
 * picture and the delayed refetch. `Page` supplies the location and one button that changes a
 * condition during a test.
 */
import { fireEvent, screen } from "@testing-library/react";
import { type ComponentProps, useState } from "react";
import { expect, it, vi } from "vitest";
import { LocationContext } from "~/locations/LocationContext";
import type { Location } from "~/services/slices/Location";
import { controlTime, passTime, renderInApp } from "~test/render";
import { Snapshot } from "./Snapshot";

const PICTURE = { result: { mime: "image/png", data: "AAAA" } };

/**
 * The button has two uses. Without permission at first, a press grants it and `triggeringRefetch`
 * stays false; otherwise each press raises `triggeringRefetch`, from 0 to 1 and so on.
 */
function Page({ isAllowedAtFirst = true, ...props }: ComponentProps<typeof Snapshot> & { isAllowedAtFirst?: boolean }) {
  const [changes, setChanges] = useState(0);
  return (
    <LocationContext value={{ locationData: { canGrabSnapshots: isAllowedAtFirst || changes > 0 } as Location }}>
      <Snapshot {...props} caption="Yard" triggeringRefetch={isAllowedAtFirst && changes} />
      <button type="button" onClick={() => setChanges(changes + 1)}>
        Change
      </button>
    </LocationContext>
  );
}

it("asks for nothing until the location allows it, and shows the caption with the picture", async () => {
  const fetchPicture = vi.fn(async () => PICTURE);
  // A `base64` source has a request waiting from the start, so the permission alone releases it,
  // with no press on "View Snapshot".
  const { user } = renderInApp(<Page base64 isAllowedAtFirst={false} onFetchSnapshot={fetchPicture} />);
  await screen.findByText(/You do not have permission/);
  expect(fetchPicture).not.toHaveBeenCalled();
  expect(screen.queryByText("Yard")).toBeNull();

  await user.click(screen.getByText("Change"));
  // The caption is drawn only in the "image" state, so finding it means that the picture has
  // loaded.
  await screen.findByText("Yard");
  expect(screen.getByAltText("Snapshot")).toHaveAttribute("src", "data:image/png;base64,AAAA");
});

it.each([
  { status: 405, isConnected: true, text: /You do not have permission/ },
  { status: 500, isConnected: true, text: "Snapshot failed to load" },
  { status: 500, isConnected: false, text: "Device is disconnected from Velmora" },
])("says $text", async ({ status, isConnected, text }) => {
  // In the last row the status plays no part: a disconnected device is never asked.
  renderInApp(<Page base64 isConnected={isConnected} onFetchSnapshot={() => Promise.reject({ response: { status } })} />);
  expect(await screen.findByText(text)).toBeVisible();
});

it("fetches a stored picture when asked, again while it is not there yet, and a second after a change", async () => {
  controlTime();
  class LatePicture extends EventTarget {
    onload = () => {};
    onerror = () => {};
    /**
     * The handler is looked up while `src` is being set, so it must be assigned before that; it
     * then runs in a microtask.
     */
    set src(address: string) {
      queueMicrotask(address === "/late" ? this.onerror : this.onload);
    }
  }
  vi.stubGlobal("Image", LatePicture);
  const fetchAddress = vi.fn(async () => "/there").mockResolvedValueOnce("/late");
  const { user } = renderInApp(<Page onFetchSnapshot={fetchAddress} />);
  await user.click(await screen.findByText("View Snapshot"));
  // The retry comes after 5 seconds: at 4 there is still no picture, and one second more brings
  // "/there".
  await passTime(4000);
  expect(screen.queryByAltText("Snapshot")).toBeNull();
  await passTime(1000);
  // The probe has passed, yet an error from the image element itself must still show as a failure.
  fireEvent.error(await screen.findByAltText("Snapshot"));
  expect(screen.getByText("Snapshot failed to load")).toBeVisible();

  await user.click(screen.getByText("Change"));
  // Still the two earlier fetches, since the change waits a second before the third.
  expect(fetchAddress).toHaveBeenCalledTimes(2);
  await passTime(1000);
  // The error dropped the old address, so this image can only come from the third fetch.
  expect(await screen.findByAltText("Snapshot")).toHaveAttribute("src", "/there");
});
