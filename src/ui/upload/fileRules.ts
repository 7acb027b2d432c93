/**
 * Decides whether a file is accepted and puts the same limits into words. checkFile looks at the
 * size, then the type, then asks the caller's validateFile, and returns the first complaint.
 * describeRules splits `accept` the same way for display.
 */
export interface FileRules {
  /** Comma-separated name endings (".csv") and exact media types ("image/png"). */
  accept: string;
  /** In bytes. */
  maxSize: number;
  /**
   * Asked last, and only about files that passed the other checks. A null counts as passing.
   */
  validateFile?: (file: File) => string | null | undefined;
}

const KB = 1024;
const MB = 1024 * KB;

export const DEFAULT_MAX_SIZE = 2 * MB;

// Browsers disagree on what to call a WAV file.
const standardType = (type: string) => (type === "audio/x-wav" || type === "audio/wave" ? "audio/wav" : type);

const acceptEntries = (accept: string) => accept.split(",").map((entry) => entry.trim());

/**
 * Endings ignore case, so "A.CSV" matches ".csv". Media types have to be equal as a whole, once
 * both sides use the same name for WAV.
 */
function matchesEntry(file: File, entry: string) {
  return entry.startsWith(".") ? file.name.toLowerCase().endsWith(entry.toLowerCase()) : standardType(file.type) === standardType(entry);
}

/** Why the file is refused; nothing when it passes. */
export function checkFile(file: File, { accept, maxSize, validateFile }: FileRules): string | undefined {
  if (file.size > maxSize) return `File size must be less than ${Math.round(maxSize / MB)}MB`;
  const entries = acceptEntries(accept);
  if (!entries.some((entry) => matchesEntry(file, entry))) return `File type must be one of: ${entries.join(", ")}`;
  return validateFile?.(file) || undefined;
}

export interface FileRequirement {
  label: string;
  value?: string;
}

export function describeRules({ accept, maxSize }: FileRules): FileRequirement[] {
  // Cuts everything up to the slash, or a leading dot: "image/png" becomes "PNG" and ".csv"
  // becomes "CSV".
  const formats = acceptEntries(accept).map((entry) => entry.replace(/^.*\/|^\./, "").toUpperCase());
  return [
    { label: "Format", value: formats.join(", ") },
    { label: "Maximum size", value: fileSizeText(maxSize) },
  ];
}

export const isImage = (file: File) => file.type.startsWith("image/");

/**
 * Number() drops a trailing zero: 2097152 bytes give "2.0" and then "2 MB", while 1536 give "1.5
 * KB".
 */
export function fileSizeText(bytes: number): string {
  if (bytes < KB) return `${bytes} B`;
  return bytes < MB ? `${Number((bytes / KB).toFixed(1))} KB` : `${Number((bytes / MB).toFixed(1))} MB`;
}
