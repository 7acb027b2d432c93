/*
 * Tests the checking of files by itself, then the whole upload area as a user meets it. Drops
 * carry a faked dataTransfer, while picks go through the real input. Together the cases settle
 * what is refused and in which words, when and in what order the callbacks are called, and how the
 * area behaves after a deletion, a replacement or a lock.
 */
import { fireEvent, screen, waitFor } from "@testing-library/react";
import { expect, it, vi } from "vitest";
import { renderInApp } from "~test/render";
import { FileUploadArea } from "./FileUploadArea";
import { checkFile } from "./fileRules";

/**
 * The content defaults to the name, which is why a preview can be expected as the base64 of
 * "a.png".
 */
const file = (name: string, type = "image/png", content = name) => new File([content], name, { type });
/**
 * fireEvent returns false once a handler has prevented the default; the last test relies on that.
 */
const drop = (...files: File[]) => fireEvent.drop(screen.getByTestId("area"), { dataTransfer: { files } });
const names = (files: File[]) => files.map(({ name }) => name);

it.each([
  { offered: file("a.gif", "image/gif", "x".repeat(2 ** 20 + 1)), accept: "image/png", refusal: "File size must be less than 1MB" },
  { offered: file("a.png", "image/png", "x".repeat(2 ** 20)), accept: "image/png", refusal: undefined },
  { offered: file("a.gif", "image/gif"), accept: "image/png,image/*", refusal: "File type must be one of: image/png, image/*" },
  { offered: file("A.CSV", ""), accept: "image/png, .csv", refusal: undefined },
  { offered: file("a.wav", "audio/x-wav"), accept: "audio/wav", refusal: undefined },
  { offered: file("b.wav", "audio/wave"), accept: "audio/wav", refusal: undefined },
  { offered: file("taken.png"), accept: "image/png", refusal: "Name is taken" },
])("$offered.name against $accept: $refusal", ({ offered, accept, refusal }) => {
  const validateFile = ({ name }: File) => (name === "taken.png" ? "Name is taken" : null);
  expect(checkFile(offered, { accept, maxSize: 2 ** 20, validateFile })).toBe(refusal);
});

it("refuses a wrong file, previews a right one and takes it back", async () => {
  const onSelect = vi.fn();
  const onDelete = vi.fn();
  const { user } = renderInApp(<FileUploadArea data-testid="area" required onSelect={onSelect} onDelete={onDelete} />);
  const input = screen.getByLabelText("Drag & drop to upload");
  drop(file("a.gif", "image/gif"));
  expect(screen.getByRole("alert")).toHaveTextContent("File type must be one of: image/png, image/jpeg");
  expect(onSelect).not.toHaveBeenCalled();

  await user.upload(input, file("a.png"));
  // Reading takes a moment, hence the wait; what arrives is a data URL of the content.
  await waitFor(() => expect(screen.getByAltText("File Preview")).toHaveAttribute("src", `data:image/png;base64,${btoa("a.png")}`));
  expect(onSelect.mock.lastCall?.[0].name).toBe("a.png");
  // The input is emptied after each choice, so it is valid only because `required` is dropped
  // while a file is held.
  expect(input).toBeValid();

  const chooserOpened = vi.fn();
  // The chooser is opened by a click on the input, so this listener counts the openings. The
  // delete button lies inside the clickable area, and its click must not get that far.
  input.addEventListener("click", chooserOpened);
  await user.click(screen.getByTestId("delete-file-button"));
  expect(onDelete).toHaveBeenCalledOnce();
  expect(chooserOpened).not.toHaveBeenCalled();
  expect(screen.queryByRole("alert")).toBeNull();
  await user.click(screen.getByText("Browse"));
  expect(chooserOpened).toHaveBeenCalledOnce();
});

it("forgets the reading of a file that was replaced meanwhile", async () => {
  const readers: FileReader[] = [];
  // No reader loads by itself here, so the test decides when each one finishes. The result carries
  // the blob's size: 1 for old.png, 2 for new.png.
  vi.spyOn(FileReader.prototype, "readAsDataURL").mockImplementation(function (this: FileReader, blob) {
    readers.push(Object.defineProperty(this, "result", { value: `data:,${blob.size}` }));
  });
  renderInApp(<FileUploadArea data-testid="area" onSelect={() => {}} />);
  drop(file("old.png", "image/png", "1"));
  drop(file("new.png", "image/png", "22"));
  // In reverse, new.png loads first and old.png last. If the late reading still counted, "data:,1"
  // would replace "data:,2".
  for (const reader of readers.toReversed()) reader.dispatchEvent(new Event("load"));
  await waitFor(() => expect(screen.getByAltText("File Preview")).toHaveAttribute("src", "data:,2"));
});

it("adds to a multiple selection, each name once, and reports its emptying", async () => {
  const heard: unknown[] = [];
  const { user } = renderInApp(
    <FileUploadArea data-testid="area" multiple onSelect={(files) => heard.push(names(files))} onDelete={() => heard.push("deleted")} />,
  );
  drop(file("a.png"));
  // a.png is held already and c.gif is of a type not accepted, so only b.png is added.
  drop(file("a.png"), file("c.gif", "image/gif"), file("b.png"));
  expect(screen.getByText("Selected Files (2)")).toBeVisible();
  await user.click(screen.getByTestId("delete-file-button-0"));
  // b.png has moved up to index 0, so the same button now removes it.
  await user.click(screen.getByTestId("delete-file-button-0"));
  // At the end onDelete is called first, and onSelect gets the empty list after it.
  expect(heard).toEqual([["a.png"], ["a.png", "b.png"], ["b.png"], "deleted", []]);
});

it.each([{ disabled: true }, { isLoading: true }])("takes no drop with %o, nor leaves it to the browser", (props) => {
  const onSelect = vi.fn();
  renderInApp(<FileUploadArea data-testid="area" onSelect={onSelect} {...props} />);
  const isLeftToBrowser = drop(file("a.png"));
  expect(isLeftToBrowser).toBe(false);
  expect(onSelect).not.toHaveBeenCalled();
});
