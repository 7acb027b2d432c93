/** An address that a narrow column breaks before its "@" or a dot, rather than within a word. */
export function EmailText({ address }: { address: string }) {
  const breakAt = address.slice(1).search(/[@.]/) + 1;
  if (!breakAt) return address;
  return (
    <>
      {address.slice(0, breakAt)}
      <wbr />
      <EmailText address={address.slice(breakAt)} />
    </>
  );
}
