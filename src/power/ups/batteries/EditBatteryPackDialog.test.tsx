import { screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { EditBatteryPackDialog } from "./EditBatteryPackDialog";

function edit(dateAdded: string) {
  const handleSubmit = vi.fn();
  const batteryPack = { id: 1, name: "Left", model: "VT-EBP", dateAdded, batteryRunTime: 40, powerFailCount: 2 };
  const { user } = renderInApp(<EditBatteryPackDialog type="edit" {...{ batteryPack, handleSubmit }} handleCloseDialog={() => {}} />);
  return { user, handleSubmit };
}

it("names an emptied pack after its model, and hands it over without the counters", async () => {
  const { user, handleSubmit } = edit("2024-03-05T00:00:00Z");
  await user.clear(await screen.findByLabelText("Device Name"));
  await user.tab();
  expect(screen.getByLabelText("Device Name")).toHaveValue("VT-EBP");
  await user.click(screen.getByText("Save"));
  await waitFor(() =>
    expect(handleSubmit.mock.calls).toEqual([[{ id: 1, name: "VT-EBP", model: "VT-EBP", dateAdded: "2024-03-05T00:00:00.000Z" }]]),
  );
});

it("refuses an install date of tomorrow", async () => {
  const { user, handleSubmit } = edit(new Date(Date.now() + 86_400_000).toISOString());
  await user.click(await screen.findByText("Save"));
  await screen.findByText("Invalid install date");
  expect(handleSubmit).not.toHaveBeenCalled();
});
