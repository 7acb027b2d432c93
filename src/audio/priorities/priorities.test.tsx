import { act, renderHook, screen, within } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { playbackOf } from "~service/audio/playback";
import { openDevicePage } from "~test/devicePage";
import { service } from "~test/service";
import { useSequentialFetch } from "./useSequentialFetch";

it("adds an entry last, greys what is in use, and takes a refused deletion back", async () => {
  const { user } = openDevicePage("dsp-amplifier-1/source-priority");
  const zone = within(await screen.findByRole("group", { name: "Dining room" }));
  await user.click(zone.getByText("Add Source"));
  await user.click(zone.getAllByRole("combobox")[2]);
  expect(screen.getByRole("option", { name: "Host microphone" })).toHaveAttribute("aria-disabled", "true");
  await user.click(screen.getByRole("option", { name: "Music player" }));
  await screen.findByText("Priority updated successfully");
  expect(playbackOf(service.world, "dsp-amplifier-1").priorities[0][2]).toMatchObject({ id: 4, order: 2, playbackType: 2, playbackId: 1 });

  service.refuse("DELETE /v1/aurix/zonepriorities");
  await user.click(zone.getAllByTestId("delete-priority-button")[0]);
  await screen.findByText("Failed to delete priority");
  await zone.findByText("3 priority settings");
});

it("tries again, leaves out what keeps failing, and stops when cancelled", async () => {
  const { result } = renderHook(() => useSequentialFetch({ retryAttempts: 2, retryDelay: 0 }));
  const failing = vi.fn().mockRejectedValue(new Error("down"));
  const flaky = vi.fn().mockRejectedValueOnce(new Error("down")).mockResolvedValue("late");
  await act(() => expect(result.current.execute([failing, flaky])).resolves.toEqual(["late"]));
  expect(failing).toHaveBeenCalledTimes(3);
  await act(() => expect(result.current.execute([async () => result.current.cancel(), flaky])).rejects.toThrow("Execution cancelled"));
});
