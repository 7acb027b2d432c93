import { getPlatform } from "./platform";

/** File names are made of device and customer names, which may hold anything. */
export function safeFileName(name: string): string {
  return name.replace(/[\\/:*?"<>|\p{Cc}]/gu, "_").replace(/^[. ]+/, "") || "download";
}

/** Downloads the content in a browser and writes it to the documents folder on a phone. Answers whether that worked. */
export async function saveFile(
  name: string,
  content: string | Uint8Array<ArrayBuffer> | Blob,
  type = content instanceof Blob ? content.type : "text/plain",
): Promise<boolean> {
  try {
    const save = getPlatform().isNative ? writeToDocuments : download;
    await save(safeFileName(name), new Blob([content], { type }));
    return true;
  } catch {
    return false;
  }
}

async function writeToDocuments(name: string, file: Blob) {
  const { Directory, Filesystem } = await import("@capacitor/filesystem");
  const bytes = new Uint8Array(await file.arrayBuffer());
  const base64 = btoa(Array.from(bytes, (byte) => String.fromCharCode(byte)).join(""));
  const place = getPlatform().isAndroid ? { path: `Download/${name}`, recursive: true } : { path: name };
  await Filesystem.writeFile({ ...place, data: base64, directory: Directory.Documents });
}

function download(name: string, file: Blob) {
  const link = Object.assign(document.createElement("a"), { href: URL.createObjectURL(file), download: name });
  link.click();
  // Safari reads the address only after the click has returned.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}
