/** Runs an outside script. Its address must come from a setting named *_SCRIPT_URL, or the page's content policy blocks it. */
export function loadScript(address: string, id: string): Promise<void> {
  removeScript(id);
  return new Promise((resolve, reject) => {
    const script = Object.assign(document.createElement("script"), { id, src: address, defer: true });
    script.addEventListener("load", () => resolve());
    script.addEventListener("error", () => reject(new Error(`The script ${id} could not be loaded`)));
    document.body.append(script);
  });
}

export function removeScript(id: string) {
  document.getElementById(id)?.remove();
}
