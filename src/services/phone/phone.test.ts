/*
 * Tests the back button, saving and copying against a fake phone shell. Its `emit` raises a
 * plugin's event, and its `call` records each plugin call as a name with its options, and can be
 * made to refuse.
 */
import { waitFor } from "@testing-library/react";
import { describe, expect, it, onTestFinished, vi } from "vitest";
import { fakePhoneShell } from "~test/phoneShell";
import { listenToBackButton, onBackButton } from "./backButton";
import { copyText } from "./copyText";
import { safeFileName, saveFile } from "./saveFile";

it("gives the back button to the newest handler, then to the history, and at last leaves", async () => {
  const { call, emit } = fakePhoneShell("android");
  await listenToBackButton();
  const heard: string[] = [];
  vi.spyOn(history, "back").mockImplementation(() => void heard.push("history"));
  // `push` returns the new length, never false, so each handler uses up the press it hears.
  const [closeDrawer, closeSheet, closeScanner] = ["drawer", "sheet", "scanner"].map((name) => onBackButton(() => heard.push(name)));

  // The sheet closes while the scanner still lies above it. The presses therefore reach the
  // scanner, the scanner again, and then the drawer, which shows that a handler can leave from the
  // middle of the list.
  for (const close of [closeSheet, closeScanner, closeDrawer]) {
    emit("backButton", { canGoBack: true });
    close();
  }
  // No handler is left, so the press falls to the history.
  emit("backButton", { canGoBack: true });
  expect(heard).toEqual(["scanner", "scanner", "drawer", "history"]);

  emit("backButton", { canGoBack: false });
  await waitFor(() => expect(call.mock.calls).toEqual([["App.exitApp", undefined]]));
});

describe("saving a file", () => {
  // In the first row the slashes become "_", which gives ".._.._etc_passwd", and then the leading
  // dots are cut. In the last row nothing remains, so the fallback name is used.
  it.each([
    ["../../etc/passwd", "_.._etc_passwd"],
    ['Pier 7: "A"\n.csv', "Pier 7_ _A__.csv"],
    ["..", "download"],
  ])("names %j %j", (name, safe) => expect(safeFileName(name)).toBe(safe));

  // Text is written as UTF-8, where "é" takes the two bytes C3 A9. The bytes 0, 255, 128 must
  // arrive unchanged.
  it.each([
    { content: "Café", data: "Q2Fmw6k=" },
    { content: new Uint8Array([0, 255, 128]), data: "AP+A" },
  ])("on a phone writes $content to the documents, and tells of a refusal", async ({ content, data }) => {
    const { call } = fakePhoneShell("ios");
    expect(await saveFile("a/b.bin", content)).toBe(true);
    expect(call.mock.calls).toEqual([["Filesystem.writeFile", { path: "a_b.bin", data, directory: "DOCUMENTS" }]]);

    call.mockRejectedValue(new Error("No space left"));
    expect(await saveFile("b.bin", content)).toBe(false);
  });

  it("in a browser downloads a blob under its own type", async () => {
    const offer = vi.spyOn(URL, "createObjectURL").mockReturnValue("blob:file");
    const click = vi.spyOn(HTMLAnchorElement.prototype, "click").mockImplementation(() => {});
    await saveFile("door.jpg", new Blob(["…"], { type: "image/jpeg" }));

    // `contexts` holds the `this` of each click, which is the link itself.
    expect(click.mock.contexts).toMatchObject([{ download: "door.jpg", href: "blob:file" }]);
    expect(offer.mock.calls[0][0]).toHaveProperty("type", "image/jpeg");
  });
});

it.each([
  { shellCopies: true, selectionCopies: false, isCopied: true },
  { shellCopies: false, selectionCopies: true, isCopied: true },
  { shellCopies: false, selectionCopies: false, isCopied: false },
])("copying on a phone, by the shell: $shellCopies, by selection: $selectionCopies", async ({ shellCopies, selectionCopies, isCopied }) => {
  const { call } = fakePhoneShell("android");
  if (!shellCopies) call.mockRejectedValue(new Error("Refused"));
  // Copies only if the field is in the document with the text at that moment.
  document.execCommand = () => selectionCopies && document.querySelector("textarea")?.value === "10.0.0.1";
  onTestFinished(() => void Reflect.deleteProperty(document, "execCommand"));

  expect(await copyText("10.0.0.1")).toBe(isCopied);
  expect(call.mock.calls).toEqual([["Clipboard.write", { string: "10.0.0.1" }]]);
  // The helper field must be gone whichever way the copying went.
  expect(document.querySelector("textarea")).toBeNull();
});
