/*
 * Draws an image from a file through an object URL that lasts as long as the file is shown.
 */
import { type ComponentProps, useEffect, useState } from "react";

/** Shows `src`, or else the file itself. */
export function FileImage({ file, src, alt, ...imageProps }: ComponentProps<"img"> & { file: File; alt: string }) {
  const [fileUrl, setFileUrl] = useState<string>();

  useEffect(() => {
    const url = URL.createObjectURL(file);
    setFileUrl(url);
    // Without this, each URL would keep its file in memory until the page goes.
    return () => URL.revokeObjectURL(url);
  }, [file]);

  return <img {...imageProps} src={src ?? fileUrl} alt={alt} />;
}
