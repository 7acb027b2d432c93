import { type ChangeEvent, useRef, useState } from "react";
import { checkFile, type FileRules, isImage } from "./fileRules";
import { readAsDataUrl } from "./readAsDataUrl";
import { useFileDrop } from "./useFileDrop";

export type FileChoice = { multiple: true; onSelect: (files: File[]) => void } | { multiple?: false; onSelect: (file: File) => void };

type Options = FileRules & FileChoice & { onDelete?: () => void; initialPreviewUrl?: string; disabled?: boolean };

export function useFileUpload(options: Options) {
  const { multiple, onDelete, initialPreviewUrl, disabled } = options;
  const inputRef = useRef<HTMLInputElement>(null);
  const [files, setFiles] = useState<File[]>([]);
  const [ownPreview, setOwnPreview] = useState<string>();
  const [isReading, setIsReading] = useState(false);
  const [error, setError] = useState<string>();
  const latestSelection = useRef(files);
  const { isDragOver, dropHandlers } = useFileDrop(takeFiles, disabled);

  async function show(selection: File[], readFailure?: string) {
    const image = selection.length === 1 ? selection.find(isImage) : undefined;
    latestSelection.current = selection;
    setFiles(selection);
    setOwnPreview(undefined);
    setIsReading(Boolean(image));
    if (!image) return;

    const dataUrl = await readAsDataUrl(image).catch(() => undefined);
    if (latestSelection.current !== selection) return;
    setIsReading(false);
    setOwnPreview(dataUrl);
    if (!dataUrl && readFailure) setError(readFailure);
  }

  function handOver(selection: File[]) {
    if (options.multiple) options.onSelect(selection);
    else if (selection[0]) options.onSelect(selection[0]);
  }

  function takeFiles(offered: File[]) {
    if (offered.length === 0) return;
    const refusals = offered.map((file) => checkFile(file, options));
    setError(refusals.findLast(Boolean));
    const batch = offered.filter((_, index) => !refusals[index]);
    if (batch.length === 0) return;

    const selection = multiple ? [...files, ...batch.filter((file) => !files.some(({ name }) => name === file.name))] : batch;
    void show(selection, "Failed to read file");
    handOver(selection);
  }

  function onFileChosen({ target }: ChangeEvent<HTMLInputElement>) {
    takeFiles([...(target.files ?? [])]);
    // A browser reports no change when the same file is chosen twice.
    target.value = "";
  }

  function keepOnly(remaining: File[]) {
    void show(remaining);
    setError(undefined);
    if (remaining.length === 0) onDelete?.();
    // The button that was pressed is about to go away.
    inputRef.current?.focus();
  }

  function deleteFile(index: number) {
    const remaining = files.filter((_, position) => position !== index);
    keepOnly(remaining);
    handOver(remaining);
  }

  return {
    inputRef,
    files,
    preview: ownPreview ?? (files.length === 0 || isReading ? initialPreviewUrl : undefined),
    isReading,
    error,
    isDragOver,
    dropHandlers,
    onFileChosen,
    deleteFile,
    deleteAll: () => keepOnly([]),
    openChooser: () => inputRef.current?.click(),
  };
}
