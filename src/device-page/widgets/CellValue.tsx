import Link from "@mui/material/Link";
import { cellText, isWebAddress } from "./widgetContent";

export function CellValue({ value, tabIndex }: { value: unknown; tabIndex?: number }) {
  const text = cellText(value);
  if (!isWebAddress(text)) return text;
  // Parsed, since a browser takes "https:host" for a path of this application.
  return (
    <Link href={new URL(text).href} target="_blank" rel="noopener noreferrer" tabIndex={tabIndex}>
      {text}
    </Link>
  );
}
