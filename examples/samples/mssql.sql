CREATE PROCEDURE dbo.BestCustomers @Least MONEY = 1000 AS
BEGIN
  SET NOCOUNT ON
  DECLARE @Since DATE = DATEADD(year, -1, GETDATE());
  WITH Totals AS (SELECT CustomerId, Amount = SUM(Price) FROM Sales.Orders WHERE PlacedOn > @Since GROUP BY CustomerId)
  SELECT c.Name, t.| FROM Totals t JOIN Sales.Customers c ON c.Id = t.CustomerId
  IF @@ROWCOUNT = 0
    PRINT 'nobody'
END
GO
