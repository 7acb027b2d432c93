/*
 * Checks that cached lists of backups follow the writes. A new backup has to appear in a list that
 * was read before, and a changed template flag has to show at once and be taken back when the
 * service refuses it.
 */
import { waitFor } from "@testing-library/react";
import { beforeEach, describe, expect, it } from "vitest";
import { cached, send, showsInCachedRead } from "~test/endpoints";
import { service } from "~test/service";
import type { BackupRecord } from "./backups.slice";
import "./backups.slice";

const pier = { locationId: "pier-7" };

beforeEach(() => service.signIn());

it("lists a new backup", () =>
  showsInCachedRead("postDevicesConfigExportV1", { deviceId: "pdu-1", notes: "Spring" }, "getDevicesConfigBackupsV1", pier, {
    list: [{ notes: "Spring" }],
  }));

describe("the template flag", () => {
  // Two sets of arguments make two cache entries that hold the same backups, so a patch that
  // reached only one of them would be noticed.
  const lists = [pier, { dealerId: "brightwire" }];
  const read = "getDevicesConfigBackupsV1";
  const backups = () => lists.flatMap((list) => (cached(read, list) as { list: BackupRecord[] }).list);
  const shown = () => backups().map(({ notes, metadata }) => `${notes} ${metadata.deviceConfig.isTemplate}`);

  // An empty name must not replace the stored one, though the flag still changes: hence "Spring
  // true" in the second case.
  it.each([
    { notes: "Rack", patched: "Rack true" },
    { notes: "", patched: "Spring true" },
  ])("with notes '$notes' shows in every cached list until the service refuses", async ({ notes, patched }) => {
    await send("postDevicesConfigExportV1", { deviceId: "pdu-1", notes: "Spring" });
    await send("postDevicesConfigExportV1", { deviceId: "switch-1", notes: "Other" });
    await Promise.all(lists.map((list) => send(read, list)));
    service.refuse("PUT /v1/devices/config/templateflag");

    // Not awaited, so the next line sees the cache while the request is still open. "Spring" is at
    // index 1 because "Other" was made after it and is listed first.
    const saving = send("putDevicesConfigTemplateflagV1", { backupId: backups()[1].id, isTemplate: true, notes });
    expect(shown()).toEqual(["Other false", patched, "Other false", patched]);
    await expect(saving).rejects.toMatchObject({ status: 500 });
    await waitFor(() => expect(shown()).toEqual(["Other false", "Spring false", "Other false", "Spring false"]));
  });
});
