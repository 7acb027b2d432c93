/** Whether a picture can be loaded. Not by `fetch`: the content policy lets only images come from other hosts, and these carry no tokens. */
export function probePicture(address: string): Promise<boolean> {
  return new Promise((resolve) => {
    const image = new Image();
    image.onload = () => resolve(true);
    image.onerror = () => resolve(false);
    image.src = address;
  });
}
